#include "game/frontend/rewardinfo/screens/CurrencyAmountRewardScreen.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

namespace {

using RewardScreens = RewardsTest;

TEST_F(RewardScreens, AnAmountWithoutATransactionIsConfirmedOnce) {
  auto& screen = *Build("Managed/rewards/CurrencyAmountRewardScreen").GetComponent<CurrencyAmountRewardScreen>();
  int confirmed = 0;
  screen.Initialise(
      logic::CurrencyAmounts::Create(*Row(Content().Currencies, "gems"), 25), {&Owner(), [&] { ++confirmed; }});
  Ask<ICoroutineRunner>().StartCoroutine(screen.EnsureInitialisedCoroutine());
  screen.Enter();
  Wait(1);
  EXPECT_EQ(Read("Content/Amount"), "25");
  Tap("Buttons/Continue");
  EXPECT_EQ(confirmed, 1);
  EXPECT_FALSE(Shown<CurrencyAmountRewardScreen>());
}

}  // namespace

}  // namespace lumaro
