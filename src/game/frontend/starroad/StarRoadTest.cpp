#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/rewards/RewardsForTests.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/starroad/StarMilestonesScreen.h"
#include "game/frontend/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "logic/milestones/VenueUnlockedTransactionStep.h"

namespace lumaro {

// The shipped road: gems at 3 stars, a box at 7, the next venues at 12 and 26.
class StarRoadTest : public RewardsTest {
 protected:
  // Five stars. Of what they bring, only new venues are still to be seen.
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
  }
  void SeeStars() { Shown<CurrencyHUD>()->UpdateCurrencyToCurrent(Row(Content().Currencies, "stars")); }
  SceneObject* Present(std::string_view words) {
    for (auto* present : FindComponents<StarMilestonesScreenSubElement>())
      if (Read(*present->Owner()) == words) return present->Owner().get();
    return nullptr;
  }
};

TEST_F(StarRoadTest, StarsLeadToPresentsThatThePlayerTakes) {
  EXPECT_EQ(Read("Journey/StarRoad/Way"), "0 / 12");
  Reach("kites", 5);
  Reach("moths", 3);
  SeeStars();
  EXPECT_EQ(Read("Journey/StarRoad/Way"), "8 / 12");
  EXPECT_EQ(Read("StarRoad/Rooster"), "!") << "a box waits";
  Wait(1);
  Picture("road-home");

  Tap("Journey/StarRoad");
  ASSERT_TRUE(Shown<StarMilestonesScreen>());
  Picture("road");
  const int gems = Gems();
  ASSERT_TRUE(Present("15 | Claim"));
  Tap(*Present("15 | Claim"), 3);
  EXPECT_EQ(Read("Top/Gems"), Concat(gems + 15));
  Tap(*Present("15"), 3);
  EXPECT_EQ(Gems(), gems + 15) << "only once";

  Tap("Panel");
  ASSERT_TRUE(Shown<StarMilestoneVenueInfoDialog>());
  EXPECT_NE(Read("Content/Songs").find("Comet in a Jar"), std::string::npos) << "it follows the first six songs";
  Picture("road-venue");
  PressBack();

  ASSERT_TRUE(Present("Claim"));
  Tap(*Present("Claim"), 3);
  Picture("road-box");
  EXPECT_FALSE(CanTap("Top/Back")) << "the box opens in front";
  EXPECT_EQ(Read("StarRoad/Rooster"), "");
}

TEST_F(StarRoadTest, OfTwoVenuesReachedAtOnceTheHigherIsCelebratedAndBothPay) {
  for (const char* song : {"ferry", "orchard", "postcard"}) Own(song);
  for (const char* song : {"kites", "moths", "volcano", "ferry", "orchard", "postcard"}) PlayWell(song);
  const int gems = Gems();

  Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();
  ASSERT_TRUE(Until([this] { return CanTap("Celebration/Frame/Page/Continue"); }));
  Wait(1);
  Picture("road-celebration");
  EXPECT_EQ(Read("Celebration/Frame/Page/Name"), "The dunes");
  EXPECT_EQ(Gems(), gems + 30) << "of the venue that was passed";
  PressBack();  // does not cut it short
  Tap("Celebration/Frame/Page/Continue", 4);
  Picture("road-after");
  EXPECT_EQ(Gems(), gems + 30 + 50);
  EXPECT_EQ(Unseen(), "");

  Tap("Top/Back", 3);
  EXPECT_FALSE(Shown<StarMilestonesScreen>());
}

}  // namespace lumaro
