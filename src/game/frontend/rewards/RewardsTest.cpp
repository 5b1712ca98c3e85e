#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/iPurchaseResultsHandler.h"
#include "game/frontend/rewards/screens/CurrencyRewardScreen.h"
#include "game/ui/input/InteractionLocker.h"

namespace lumaro {

TEST_F(RewardsTest, MoneyFliesIntoTheBarWhileASongIsAnnounced) {
  int completed = 0;
  Present({.Transaction = Give({Song("comet"), Money("gems", 40)}), .OnComplete = {&Owner(), [&] { ++completed; }}}, 3);
  Picture("song-unlocked");
  EXPECT_EQ(Read("Money/Gems"), "40");
  EXPECT_EQ(completed, 0);
  Tap("Page/Continue", 2);
  EXPECT_EQ(completed, 1);
  EXPECT_EQ(Unseen(), "");
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
}

TEST_F(RewardsTest, ABundleKeepsItsMoneyForTheEnd) {
  Present({.Transaction = GiveInBundle({Money("gems", 40), Box("song")})});
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(Read("Money/Gems"), "0");
  Tap("Page/Continue", 2);
  Picture("money");
  EXPECT_EQ(Read("Content/Money"), "40");
  Tap("Buttons/Continue", 4);
  EXPECT_EQ(Read("Money/Gems"), "40");
  EXPECT_TRUE(presenting.Done());
}

TEST_F(RewardsTest, DialogsWaitForEachOtherAndAllWhoAskedAreToldAfterTheLast) {
  std::string told;
  for (int gems : {7, 9}) {
    const Ref<logic::TransactionStep> step = Give({Money("gems", gems)})->RawSteps()[0];
    Ask<TransactionStepRewarderHelper>().ShowUnseenRewardsForTransactionSteps(
        step, {&Owner(), [&told, gems] { told += Concat(gems); }});
  }
  Wait(1);
  EXPECT_EQ(Read("Content/Money"), "7");
  EXPECT_EQ(Unseen(), "CurrencyTransactionStep") << "the one on the screen counts as seen, the one that waits does not";
  Tap("Buttons/Continue", 4);
  EXPECT_EQ(Read("Content/Money"), "9");
  EXPECT_EQ(told, "");
  Tap("Buttons/Continue", 4);
  EXPECT_EQ(told, "79");
  EXPECT_FALSE(Shown<CurrencyRewardScreen>());
}

TEST_F(RewardsTest, APurchaseShowsItsSongsAndThenItsMoneyAndLeavesWhatCameFromElsewhere) {
  Give({Money("gems", 5)}, logic::RewardSource::SeasonLevelFreeReward);
  Give({Box("song"), Money("gems", 30)});
  bool completed = false;
  Ask<ICoroutineRunner>().StartCoroutine(
      Ask<iPurchaseResultsHandler>().ShowRewardsTask(nullptr, nullptr, {&Owner(), [&] { completed = true; }}));
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(Read("Money/Gems"), "0");
  Tap("Page/Continue");
  ASSERT_TRUE(Until([&] { return completed; }));
  EXPECT_EQ(Unseen(), "CurrencyTransactionStep");
}

TEST_F(RewardsTest, AWishBoxWaitsUntilThePlayerHasWishedForEnoughSongs) {
  const int owned = SongsOwned();
  Present({.Transaction = Give({Box("wish")})});
  for (bool leavesTooEarly : {true, false}) {
    TapWhenItComes("Buttons/Confirm", 2);
    if (leavesTooEarly) TapWhenItComes("Top/Back");
  }
  Picture("wishing");
  Tap("AutoFill");
  Tap("B");
  TapWhenItComes("Page/Continue", 4);
  EXPECT_EQ(SongsOwned(), owned + 1);
  EXPECT_EQ(Unseen(), "");
}

}  // namespace lumaro
