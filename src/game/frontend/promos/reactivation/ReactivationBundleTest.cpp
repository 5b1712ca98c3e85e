#include "game/frontend/promos/PromosGameForTests.h"
#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro {

namespace {

using ReactivationBundle = PromosTest;

TEST_F(ReactivationBundle, TheBackKeyClaimsTheBundleWhoseGemsAreShownOnlyOnce) {
  EnableOnly("no_ads").enabled = false;
  MakeBundleClaimable();
  ComeHome();
  ASSERT_TRUE(Shown<ReactivationBundleDialog>());
  EXPECT_EQ(Read("Sheet/Title"), "Welcome back");
  Picture("bundle");
  PressBack();
  PressBack();
  ASSERT_TRUE(Until([] { return FindComponents<ReactivationBundleDialog>().empty(); }));
  EXPECT_EQ(Gems(), 50);
  EXPECT_TRUE(Ask<logic::UserTransactions>().GetUnseenSteps<logic::CurrencyTransactionStep>().empty());
  Wait(1);
  Picture("bundle-rest");
  TakeGoods();
  EXPECT_TRUE(Ask<logic::UserTransactions>().UnSeenTransactions().empty());
  EXPECT_EQ(lastTurns, 1);
}

TEST_F(ReactivationBundle, IsThePlayersEvenIfTheGameEndsBeforeTheTap) {
  EnableOnly("no_ads").enabled = false;
  MakeBundleClaimable();
  ComeHome();
  ASSERT_TRUE(Shown<ReactivationBundleDialog>());
  Restart();
  EXPECT_EQ(Gems(), 50);
  EXPECT_EQ(Read("Money/Gems"), "50");
}

}  // namespace

}  // namespace lumaro
