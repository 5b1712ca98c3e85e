#include "game/app/lifecycle/RestartEvent.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"
#include "game/robot/OnlineGameForTests.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

namespace {

class ReturningPlayerTest : public OnlineGameTest {
 protected:
  void FinishTutorial() {
    auto audit = New<vantor::commands::SetFtueFlag_VexorAudit>(Ask<config::GameConfig>().Root());
    for (const config::FtueFlag& flag : Ask<config::GameConfig>().FtueFlags)
      if (flag.idLabel == "knows_notes") audit->Flag_id = flag.id;
    audit->Value = true;
    Ask<logic::VexorLegacyClient>().Execute(audit);
  }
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
  FinishTutorial();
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
