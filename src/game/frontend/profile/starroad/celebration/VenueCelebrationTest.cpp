#include "core/collections/ListQueries.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/starroad/features/CampaignFeaturesClientSystem.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSubElement.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/rewards/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"
#include "game/ui/widgets/Surface.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/profile/UserFtueFlags.h"
#include "model/config/milestones.h"

namespace lumaro {

namespace {

// The demo has new venues at 12 and 26 stars.
class VenueCelebration : public RewardsTest {
 protected:
  // Completes the song with five stars. Marks all its rewards as seen, except new venues.
  void PlayWell(std::string_view song) {
    auto audit = Make<vantor::commands::Cheat_VexorAudit>();
    audit->cheat = vantor::commands::CheatType::CompleteSongWithStars;
    audit->longvalue1 = Beatmap(song)->id;
    audit->value1 = 5;
    audit->dontMarkTransactionsAsSeen = true;
    Ask<logic::VexorLegacyClient>().Execute(audit);
    TransactionSteps others = Held(Ask<logic::UserTransactions>().GetUnseenSteps<logic::TransactionStep>());
    std::erase_if(
        others, [](const auto& step) { return As<logic::VenueUnlockedTransactionStep>(step.get()) != nullptr; });
    Ask<TransactionStepRewarderHelper>().SendTransactionStepsSeenAudit(others);
    UpdateCounters();
  }
  void ComeHomeToNewVenue() {
    Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();
    ASSERT_TRUE(Until([] { return CanTap(kContinue); }));
    Wait(1);
  }

  static constexpr const char* kContinue = "Celebration/Frame/Page/Continue";
};

TEST_F(VenueCelebration, OfTwoVenuesReachedAtOnceTheHigherIsCelebratedAndBothPay) {
  Tap("Journey/StarRoad");
  PressBack();
  for (const char* song : {"kites", "moths", "volcano"}) PlayWell(song);
  for (const char* song : {"ferry", "orchard", "postcard", "windows", "rooftop", "heron"}) {
    Own(song);
    PlayWell(song);
  }
  const int gems = Gems();
  ComeHomeToNewVenue();
  EXPECT_EQ(Read("Celebration/Frame/Page/Name"), "The dunes");
  EXPECT_EQ(Gems(), gems + 30 + 50) << "nothing depends on the pages being read";
  PressBack();
  EXPECT_TRUE(CanTap(kContinue)) << "the back key does not cut it short";

  std::string pages;
  for (const char* page : {"Badge", "Features", "Deluxe", "Songs", "Currency", "Box"}) {
    if (FindAll(Concat("Kinds/", page)).empty()) continue;
    pages += Concat(page, " ");
    Picture(Concat("road-celebration-", page));
    Tap(kContinue, 3);
  }
  EXPECT_EQ(pages, "Badge Songs Currency ");
  EXPECT_EQ(Unseen(), "");
  Picture("road-after");
  for (const auto* panel : FindComponents<StarMilestonesScreenVenueSubElement>()) {
    const std::string text = Read(*panel->Owner());
    const bool isAhead = text.find("The summit") != std::string::npos;
    EXPECT_EQ(panel->Owner()->GetComponent<Surface>()->Kind(), isAhead ? Paper::Sheet : Paper::SelectedRow) << text;
  }
  Tap("Top/Close", 3);
  EXPECT_FALSE(Shown<ProfileScreen>());
}

TEST_F(VenueCelebration, ANewVenueIsCelebratedAfterABox) {
  for (const char* song : {"kites", "moths", "volcano"}) PlayWell(song);
  const Ref<logic::Transaction> box = Give({Box("song")}, logic::RewardSource::CampaignGachaBox);
  Ask<CampaignGachaBoxOpener>().ShowAgain(box.get(), {});
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  EXPECT_FALSE(CanTap(kContinue)) << "the box comes first";
  Tap("Page/Continue");
  EXPECT_TRUE(Until([] { return CanTap(kContinue); }));
}

TEST_F(VenueCelebration, ANewVenueIsCelebratedAfterThePlayerHasLeftTheProfile) {
  for (const char* song : {"kites", "moths", "volcano"}) PlayWell(song);
  Tap("Player/Avatar");
  Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();  // as when a purchase has been restored
  Wait(2);
  EXPECT_FALSE(CanTap(kContinue));
  PressBack();
  EXPECT_TRUE(Until([] { return CanTap(kContinue); }));
}

TEST_F(VenueCelebration, AWishlistBoxLeadsStraightToTheWishes) {
  auto& pool = Row(Content().GachaBoxTemplates, "song")->BeatmapPicker->SelectionGroups[0];
  pool.AvailableSongs = false;
  pool.LikedSongs = true;
  Row(Content().StarMilestones, "firs_gems")->reward = Box("song");
  for (const char* song : {"kites", "moths", "volcano"}) PlayWell(song);
  ComeHomeToNewVenue();
  for (int page = 0; page < 6 && FindAll("Kinds/Box").empty(); ++page) Tap(kContinue, 3);
  Picture("celebration-wishlist-box");
  Tap(kContinue, 2);
  Picture("celebration-wishes");
  EXPECT_FALSE(Shown<NotEnoughLikesForWishlistBoxDialog>()) << "the player has just asked for the list";
  Tap("AutoFill");
  Tap("B");
  EXPECT_TRUE(Until([] { return CanTap("Page/Continue") && !CanTap(kContinue); })) << "the box opens";
}

TEST_F(VenueCelebration, AFeatureIsOpenBeforeItsVenueIsCelebrated) {
  config::FtueFlag* flag = Row(Content().FtueFlags, "knows_slides");
  const auto reachFirs = New<config::RequireStarMilestone>(Content().Root());
  reachFirs->set_starMilestone(Row(Content().StarMilestones, "firs"));
  const auto feature = New<config::CampaignFeatureTemplate>(Content().Root());
  feature->id = 1;
  feature->unlockRequirement = New<config::RequirementTemplate>(Content().Root());
  feature->unlockRequirement->requirements.Add(reachFirs);
  feature->set_ftueFlagToEnableWhenSeen(flag);
  Content().CampaignFeatures.Add(feature);
  Ask<CampaignFeaturesClientSystem>().OnInjected();
  for (const char* song : {"kites", "moths", "volcano"}) PlayWell(song);
  ComeHomeToNewVenue();
  EXPECT_TRUE(Ask<logic::UserFtueFlags>().IsFlagSet(flag)) << "the game may end here";
}

}  // namespace

}  // namespace lumaro
