#include "game/app/contexts/AppContext.h"
#include "game/frontend/options/account/login/AccountConflictDialog.h"
#include "game/frontend/options/account/login/PlayerLoginUI.h"
#include "game/robot/GameForTests.h"
#include "game/services/login/LoginPicker.h"
#include "game/services/login/providers/AuthProvider.h"
#include "game/services/login/userservice/AllInOneLoginCommand.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

class CompanySignIn final : public AuthProvider {
 public:
  LoginBy GetLoginBy() const override { return LoginBy::GKID; }
  bool IsCrossDevice() const override { return true; }
  bool IsSignedIn() const override { return isSignedIn; }
  std::string GetCurrentLoginId() const override { return "ilka"; }
  void Populate(AllInOneLoginCommand&) override {}
  Task<> SignIn() override {
    ++attempts;
    isSignedIn = attempts == 2;
    return {};
  }
  int attempts = 0;
  bool isSignedIn = false;
};

class LoginScreensTest : public GameTest {
 protected:
  EngineFactory& Factory() { return *AppContext::Instance().Container()->Resolve<EngineFactory>(); }
};

TEST_F(LoginScreensTest, ThePlayerSignsInOrPlaysWithout) {
  const auto provider = New<CompanySignIn>();
  const auto picker = New<LoginPicker>(AppConfig::GetEndPoints(), std::vector<Ref<AuthProvider>>{provider});
  Ref<PlayerLoginUI> screen;
  Factory().InstantiateUIScreen<PlayerLoginUI>(
      Ptr(Ask<config::GameConfig>().UIConfig->Screens->PlayerLoginScreen()), Factory().GetLayer(ScreenLayer::Dialog),
      {&Factory(), [&](PlayerLoginUI* made) { screen = made; }});
  ASSERT_TRUE(Until([&] { return bool(screen); }));
  screen->Setup(picker);
  screen->Enter();
  Wait(2);
  Picture("player-login");
  Tap("Loaded/SignIn", 2);
  EXPECT_TRUE(screen) << "a sign-in that fails leaves the choice open";
  Tap("Loaded/SignIn", 3);
  EXPECT_FALSE(screen);
}

TEST_F(LoginScreensTest, AnAccountIsPickedAfterAWarning) {
  List<LoginConflict> conflicts;
  for (const LoginBy type : {LoginBy::VORLA, LoginBy::GKID}) {
    auto conflict = New<LoginConflict>();
    conflict->type = type;
    conflict->clide = Concat("player-of-", net::NameOf(type));
    conflicts.Add(conflict);
  }
  std::vector<LoginBy> picked;
  ASSERT_TRUE(
      AccountConflictDialog::Show(Factory(), conflicts, {&Factory(), [&](LoginBy login) { picked.push_back(login); }}));
  Wait(1);
  Picture("accounts");
  EXPECT_EQ(Read("Rows/Account"), "This device | player-of-VORLA");
  Tap("Rows/Account");
  EXPECT_TRUE(Read("NoCloudSave/Text").starts_with("Your progress then stays"));
  Picture("accounts-warning");
  Tap("NoCloudSave/Cancel");
  EXPECT_TRUE(picked.empty());
  Tap(*FindAll("Rows/Account").back());
  Tap("LoseProgress/Confirm");
  EXPECT_EQ(picked, std::vector{LoginBy::GKID});
}

}  // namespace

}  // namespace lumaro
