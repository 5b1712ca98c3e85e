#include "game/app/lifecycle/RestartEvent.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"
#include "game/robot/OnlineGameForTests.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

namespace {

class ReturningPlayerTest : public OnlineGameTest {
 protected:
  void ReturnAfterDays(int days) {
    Wait(15);  // waits until the server has received the last commands
    Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
    server->Control(Concat("clock?minutes=", days * 24 * 60));
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
    Wait(3);
  }
};

TEST_F(ReturningPlayerTest, GetsTheBundleAfterSomeDaysOnTheServersClock) {
  logic::FinishTutorial(Ask<logic::VexorLegacyClient>());
  ReturnAfterDays(1);
  EXPECT_FALSE(Shown<ReactivationBundleDialog>());
  EXPECT_EQ(Read("Tabs/Friends"), "Friends | 3") << "the server has sent its news";
  ReturnAfterDays(4);
  Tap("Buttons/Claim", 4);
  ReturnAfterDays(4);
  EXPECT_FALSE(Shown<ReactivationBundleDialog>()) << "it cools down for two weeks";
  EXPECT_EQ(Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(), 50);
  EXPECT_FALSE(server->Said("refused"));
}

}  // namespace

}  // namespace lumaro
