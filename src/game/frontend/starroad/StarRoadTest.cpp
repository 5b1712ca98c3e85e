/*
 * Plays through the star road from the outside: songs are completed to earn stars, the screens are
 * tapped like a player would, and the visible texts, gems and unseen steps are compared. The
 * helpers of the fixture bring the player to a certain number of stars or home to a new venue. The
 * expected numbers rest on the shipped content, so a change of its thresholds or rewards changes
 * them too. Some tests alter that content or call the services directly.
 */
#include "core/collections/ListQueries.h"
#include "game/frontend/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/rewards/RewardsForTests.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/starroad/StarMilestonesScreenController.h"
#include "game/frontend/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/services/clients/CampaignFeaturesClientSystem.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "logic/milestones/StarMilestonesSystem.h"
#include "logic/milestones/VenueUnlockedTransactionStep.h"
#include "logic/profile/UserFtueFlags.h"
#include "model/config/milestones.h"

namespace lumaro {

// Tests the star road of the shipped content: gems at 3 stars, a box at 7, and new venues at 12 and 26.
class StarRoadTest : public RewardsTest {
 protected:
  // Completes the song with five stars. Marks all its rewards as seen, except new venues.
  void PlayWell(std::string_view song) {
    auto audit = Make<vantor::commands::Cheat_VexorAudit>();
    audit->cheat = vantor::commands::CheatType::CompleteSongWithStars;
    audit->longvalue1 = Beatmap(song)->id;
    audit->value1 = 5;
    // Everything stays unseen at first, since the venue steps must survive for the home popup. The
    // others are then marked as seen by hand, so they do not show up in the test.
    audit->dontMarkTransactionsAsSeen = true;
    Ask<logic::VexorLegacyClient>().Execute(audit);
    TransactionSteps others = Held(Ask<logic::UserTransactions>().GetUnseenSteps<logic::TransactionStep>());
    std::erase_if(
        others, [](const auto& step) { return As<logic::VenueUnlockedTransactionStep>(step.get()) != nullptr; });
    Ask<TransactionStepRewarderHelper>().SendTransactionStepsSeenAudit(others);
  }
  void SeeStars() { Shown<CurrencyHUD>()->UpdateCurrencyToCurrent(Row(Content().Currencies, "stars")); }
  void ComeHomeToNewVenue() {
    Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();
    // A failed assertion leaves only this helper; the calling test goes on.
    ASSERT_TRUE(Until([this] { return CanTap(kContinue); }));
    Wait(1);
  }

  SceneObject* Present(std::string_view words) {
    // The whole text of the element must match, so "15" does not find a present that still reads
    // "15 | Claim". Null means that there is none, which some tests expect.
    for (auto* present : FindComponents<StarMilestonesScreenSubElement>())
      if (Read(*present->Owner()) == words) return present->Owner().get();
    return nullptr;
  }

  static constexpr const char* kContinue = "Celebration/Frame/Page/Continue";
};

// Five and three stars make 8: enough for the gems at 3 and the box at 7, but short of the venue
// at 12, so both presents wait and no celebration gets in the way.
TEST_F(StarRoadTest, StarsLeadToRewardsThatThePlayerClaims) {
  EXPECT_EQ(Read("StarRoad/Way"), "The harbour | 15 | × 1 | 0 / 12");
  Reach("kites", 5);
  Reach("moths", 3);
  SeeStars();
  EXPECT_EQ(Read("StarRoad/Way"), "The harbour | 15 | × 1 | 8 / 12");
  EXPECT_EQ(Read("StarRoad/Rooster"), "!") << "a box waits";
  Wait(2);
  Picture("road-home");

  Tap("Journey/StarRoad");
  ASSERT_TRUE(Shown<ProfileScreen>());
  Picture("road");
  Tap("Place/Panel");
  ASSERT_TRUE(Shown<StarMilestoneVenueInfoDialog>());
  EXPECT_NE(Read("Content/Songs").find("Comet in a Jar"), std::string::npos) << "it follows the first six songs";
  Picture("road-venue");
  PressBack();
  Tap("ProfileTabs/Stats");
  Picture("road-profile");
  EXPECT_FALSE(Present("15 | Claim"));
  Tap("ProfileTabs/Journey");

  const int gems = Gems();
  ASSERT_TRUE(Present("15 | Claim"));
  Tap(*Present("15 | Claim"), 3);
  EXPECT_FALSE(Shown<ProfileScreen>()) << "a claim closes the road";
  Tap("Journey/StarRoad");
  // The same present is tapped again after its claim; the gems may have grown by 15 in total, not
  // by 30.
  Tap(*Present("15"), 3);
  EXPECT_EQ(Gems(), gems + 15) << "only once";
  EXPECT_EQ(Unseen(), "");

  ASSERT_TRUE(Present("× 1 | Claim"));
  Tap(*Present("× 1 | Claim"), 3);
  EXPECT_FALSE(CanTap("Page/Play")) << "the box opens in front";
  EXPECT_EQ(Read("StarRoad/Rooster"), "");
}

TEST_F(StarRoadTest, OfTwoVenuesReachedAtOnceTheHigherIsCelebratedAndBothPay) {
  for (const char* song : {"ferry", "orchard", "postcard"}) Own(song);
  // Six songs with five stars each give 30 stars, which passes the venues at 12 and 26 in one go.
  for (const char* song : {"kites", "moths", "volcano", "ferry", "orchard", "postcard"}) PlayWell(song);
  const int gems = Gems();
  ComeHomeToNewVenue();
  EXPECT_EQ(Read("Celebration/Frame/Page/Name"), "The dunes");
  EXPECT_EQ(Gems(), gems + 30 + 50) << "nothing depends on the pages being read";
  PressBack();
  EXPECT_TRUE(CanTap(kContinue)) << "the back key does not cut it short";

  std::string pages;
  for (const char* page : {"Badge", "Features", "Deluxe", "Songs", "Currency", "Box"}) {
    // Pages that are absent are skipped, so the collected string checks which pages appear as well
    // as their order. Each page found is tapped away before the next is looked for.
    if (FindAll(Concat("Kinds/", page)).empty()) continue;
    pages += Concat(page, " ");
    Picture(Concat("road-celebration-", page));
    Tap(kContinue, 3);
  }
  EXPECT_EQ(pages, "Badge Songs Currency ");
  EXPECT_EQ(Unseen(), "");
  Picture("road-after");
  Tap("Top/Close", 3);
  EXPECT_FALSE(Shown<ProfileScreen>());
}

TEST_F(StarRoadTest, ANewVenueIsCelebratedAfterABox) {
  // Three songs give 15 stars: past the venue at 12, short of the one at 26, so exactly one venue
  // is new.
  for (const char* song : {"kites", "moths", "volcano"}) PlayWell(song);
  const Ref<logic::Transaction> box = Give({Box("song")}, logic::RewardSource::CampaignGachaBox);
  Ask<CampaignGachaBoxOpener>().ShowAgain(box.get(), {});
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
  // The venue is already unseen at this point, so this shows that the open box holds the
  // celebration back.
  EXPECT_FALSE(CanTap(kContinue)) << "the box comes first";
  Tap("Page/Continue");
  EXPECT_TRUE(Until([this] { return CanTap(kContinue); }));
}

TEST_F(StarRoadTest, ANewVenueIsCelebratedAfterThePlayerHasLeftTheProfile) {
  for (const char* song : {"kites", "moths", "volcano"}) PlayWell(song);
  Tap("Player/Avatar");
  // The popups are requested while the profile is open. The celebration must not appear over it,
  // but has to follow once the back key has led home.
  Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();  // as when a purchase has been restored
  Wait(2);
  EXPECT_FALSE(CanTap(kContinue));
  PressBack();
  EXPECT_TRUE(Until([this] { return CanTap(kContinue); }));
}

TEST_F(StarRoadTest, AFeatureIsOpenBeforeItsVenueIsCelebrated) {
  config::FtueFlag* flag = Row(Content().FtueFlags, "knows_slides");
  // The feature depends on the milestone of the first new venue, which the 15 stars of the three
  // songs below reach.
  const auto reachFirs = New<config::RequireStarMilestone>(Content().Root());
  reachFirs->set_starMilestone(Row(Content().StarMilestones, "firs"));
  const auto feature = New<config::CampaignFeatureTemplate>(Content().Root());
  feature->id = 1;
  feature->unlockRequirement = New<config::RequirementTemplate>(Content().Root());
  feature->unlockRequirement->requirements.Add(reachFirs);
  feature->set_ftueFlagToEnableWhenSeen(flag);
  Content().CampaignFeatures.Add(feature);
  // Called a second time because the feature was added to the content after the system had been
  // set up.
  Ask<CampaignFeaturesClientSystem>().OnInjected();
  for (const char* song : {"kites", "moths", "volcano"}) PlayWell(song);
  ComeHomeToNewVenue();
  EXPECT_TRUE(Ask<logic::UserFtueFlags>().IsFlagSet(flag)) << "the game may end here";
}

TEST_F(StarRoadTest, ABoxWithNothingToGiveAsksForNoClaim) {
  // The stars are the same 8 as in the first test, so the box's threshold is passed. Owning these
  // songs is what makes the difference.
  for (const char* song : {"ferry", "orchard", "postcard"}) Own(song);
  Reach("kites", 5);
  Reach("moths", 3);
  SeeStars();
  EXPECT_EQ(Read("StarRoad/Rooster"), "");
  Tap("Journey/StarRoad");
  EXPECT_FALSE(Present("× 1 | Claim"));
}

TEST_F(StarRoadTest, TheRoadsBoxesCanBeClaimedWithoutOpeningIt) {
  auto& road = Ask<StarMilestonesScreenController>();
  // Checked before any stars are earned, so that the later true can only come from reaching the
  // box.
  EXPECT_FALSE(road.HasJourneyBoxesToClaim());
  Reach("kites", 5);
  Reach("moths", 3);
  ASSERT_TRUE(road.HasJourneyBoxesToClaim());
  Ask<ICoroutineRunner>().StartCoroutine(road.AutoClaimValidJourneyBoxes());
  Wait(3);
  EXPECT_FALSE(CanTap("Page/Play")) << "the box opens in front";
  // The claim must also have used up the box, or it would be offered again.
  EXPECT_FALSE(road.HasJourneyBoxesToClaim());
}

TEST_F(StarRoadTest, AGroupWithMoreRewardsThanPlacesGoesOnInAnotherRow) {
  // Adds the three rewards of another venue to the first group.
  auto& first =
      const_cast<logic::StarMilestoneGroup&>(*std::next(Ask<logic::StarMilestonesSystem>().MilestoneGroups().begin()));
  // With its own gems the group now holds four rewards. A row has room for two, so they need two
  // rows.
  for (const char* label : {"firs_gems", "dunes_gems", "dunes_more_gems"})
    first.Milestones.push_back(Row(Content().StarMilestones, label));
  Tap("Journey/StarRoad");
  Picture("road-crowded");
  // Every amount has to be found, in whichever row it lies; one lost at the row break would fail
  // by name.
  for (const char* amount : {"15", "30", "50", "40"}) EXPECT_TRUE(Present(amount)) << amount;
}

}  // namespace lumaro
