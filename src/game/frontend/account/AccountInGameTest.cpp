// Tests what players can do with their accounts, in the complete game and with the local server.
#include "core/logging/LogRing.h"
#include "engine/app/WebRequest.h"
#include "engine/platform/ScriptedServices.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/events/GKIDLoginChangedEvent.h"
#include "game/frontend/account/AccountBindingsConflictDialog.h"
#include "game/frontend/account/AccountBindingsGKIDRecoveryDialog.h"
#include "game/frontend/account/AccountBindingsSignInDialog.h"
#include "game/frontend/account/AccountBindingsSignInResultDialog.h"
#include "game/frontend/account/AccountConflictDialog.h"
#include "game/frontend/account/AccountPendingDeletionErrorComponent.h"
#include "game/frontend/account/PlayerLoginUI.h"
#include "game/frontend/account/RequestAccountDeletionDialog.h"
#include "game/frontend/promos/PromoInterstitialDialog.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/login/LoginManager.h"
#include "game/services/login/LoginPicker.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/web/VqxWebViewDialog.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/requirements/Requirements.h"
#include "model/config/features.h"
#include "model/config/interface.h"
#include "model/config/promos.h"

namespace lumaro {

namespace {

using enum ThirdPartyLoginProviderType;

// Starts signed out, with the scripted Google sign-in set to answer as anna. The helpers can also
// swap the device, so that one running game stands for several devices in turn.
class AccountTest : public OnlineGameTest {
 protected:
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = OnlineGameTest::Options();
    words.insert(words.end(), {"--sign-in", "anna", "--controls", server->WebAddress()});
    return words;
  }

  std::string Clide() { return Ask<logic::UserBasicInfo>().Clide(); }
  bool IsSignedIn() { return Ask<ThirdPartyLoginRegistrar>().IsLoggedIn(SignInWithGoogle); }

  // Turns this device into another one: with the account token and the sign-in that the other device had.
  struct Device {
    std::string vorla, firstVorla;
    bool signsIn = false;
  };
  // Writes both tokens and the automatic login before it restarts, since the login that follows
  // works with them. The result holds the old values, for a later return to that device.
  Device Become(const Device& other) {
    auto* google = Ask<ThirdPartyLoginRegistrar>().GetProvider(SignInWithGoogle);
    const Device before{VorlaProvider::Vorla(), VorlaProvider::FirstEverVorla(), google->AutomaticLoginEnabled()};
    VorlaProvider::SetVorla(other.vorla);
    VorlaProvider::SetFirstEverVorla(other.firstVorla);
    google->SetAutomaticLoginEnabled(other.signsIn);
    As<ScriptedGoogleSignIn>(PlatformServices::Current().googleSignIn.get())->signedIn = true;
    Restart();
    return before;
  }
  // The conflict test calls this after each Become or Restart and before it signs in, so that the
  // account at hand has been played on when the conflict comes.
  void HavePlayedASong() { Ask<logic::UserBeatmaps>().Cmd_SongStarted(); }

  std::string ReadResult() { return Read("AccountBindingsSignInResultDialog/Sheet/Content/Text"); }

  void OpenAccountDialog() {
    Ask<ScreenManager>().RequestDialog<AccountBindingsSignInDialog>();
    Wait(2);
  }
  // Needs a signed-out player: while signed in, the same button opens the sign-out question.
  void SignIn() {
    OpenAccountDialog();
    Tap("Buttons/Google", 4);
  }
};

// Anna's sign-in is first linked to the phone's account, then moved to the tablet's by keeping
// that one, and at last the phone switches to the tablet's account. Each Clide check tells which
// account the device is on after a choice.
TEST_F(AccountTest, OfTwoAccountsThePlayerKeepsTheOneThatTheyChoose) {
  const std::string phone = Clide();
  Tap("Options");
  Tap("Buttons/Settings", 2);
  Picture("settings");
  Tap("Page/Account", 2);
  Tap("Buttons/Google", 4);
  Picture("signed-in");
  EXPECT_EQ(ReadResult(), "You are signed in with Google.");
  Tap("Buttons/Continue", 2);
  EXPECT_EQ(Clide(), phone) << "nothing has to restart";
  EXPECT_EQ(Read("Buttons/Google"), "Sign out of Google");
  Picture("account-dialog");

  // Keeps the phone's tokens and sign-in for the return below, and goes on as a tablet with an
  // account of its own.
  const Device phoneState = Become({});
  const std::string tablet = Clide();
  EXPECT_NE(tablet, phone);
  HavePlayedASong();
  SignIn();
  ASSERT_TRUE(Shown<AccountBindingsConflictDialog>());
  EXPECT_EQ(Read("Content/Here"), "On this device · ID " + tablet);
  EXPECT_EQ(Read("Content/There"), "Linked to your sign-in · ID " + phone);
  Wait(3);
  Picture("conflict");
  Restart();  // as if the game had been killed before the player chose
  EXPECT_EQ(Clide(), tablet);
  EXPECT_FALSE(IsSignedIn());

  HavePlayedASong();
  SignIn();
  Tap("Keep/Button", 3);
  server->Control("login?status=ERROR");  // the next login fails, but the player's choice must be kept
  Tap("Buttons/Continue", 1);
  // The popup's button leads to a second login, which succeeds. Account and sign-in must then be
  // those of the choice made before the failure.
  ASSERT_TRUE(Until([&] { return Shown<ErrorPopupScreen>() != nullptr; }));
  Tap("Buttons/A", 0);
  ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_EQ(Clide(), tablet);
  EXPECT_TRUE(IsSignedIn());

  // phoneState was taken while the phone was signed in, yet the phone comes back signed out, since
  // keeping the tablet's account moved the sign-in there.
  Become(phoneState);
  EXPECT_EQ(Clide(), phone) << "its sign-in has gone to the tablet, and its account stays";
  EXPECT_FALSE(IsSignedIn());
  HavePlayedASong();
  SignIn();
  PressBack();
  Tap("Buttons/Continue", 2);
  EXPECT_EQ(Clide(), phone) << "the back key gives nothing up";
  SignIn();
  Tap("Switch/Button", 3);
  Tap("Buttons/Continue", 0);
  ComeHomeAgain();
  EXPECT_EQ(Clide(), tablet);
  EXPECT_TRUE(IsSignedIn());
}

// Signs out and in again on one device. The account must stay the same throughout, while the
// identity linked to it changes from anna to ben.
TEST_F(AccountTest, ThePlayerSignsOutAndInWithAnotherIdentity) {
  const std::string mine = Clide();
  SignIn();
  Tap("Buttons/Continue", 2);
  Tap("Buttons/Google", 2);
  Picture("sign-out");
  PressBack();
  EXPECT_TRUE(IsSignedIn());
  Tap("Buttons/Google", 2);
  Tap("Buttons/SignOut", 4);
  EXPECT_FALSE(IsSignedIn());
  EXPECT_EQ(Read("Buttons/Google"), "Sign in with Google");

  auto& google = *As<ScriptedGoogleSignIn>(PlatformServices::Current().googleSignIn.get());
  // A status other than Success, with no name and no proof, stands for a sign-in that was broken
  // off.
  google.account = {"Canceled", "", ""};
  Tap("Buttons/Google", 4);
  Picture("failed");
  EXPECT_EQ(ReadResult(), "Signing in with Google did not work.");
  Tap("Buttons/Continue", 2);

  google.account = {"Success", "ben", "proof"};
  Tap("Buttons/Google", 4);
  // A weak reference turns empty when the session ends. Waiting for the home screen alone could be
  // met by the old session's, before the restart has begun.
  const Weak<SessionContext> session = *SessionContext::Current;
  PressBack();  // the back key continues, like the button
  ASSERT_TRUE(Until([&] { return !session && Shown<PlaySongScreen>(); }));
  Wait(3);
  EXPECT_EQ(Clide(), mine) << "ben takes the place of anna";
  EXPECT_TRUE(IsSignedIn());

  Ask<ScreenManager>().RequestDialog<AccountBindingsGKIDDeprecatedDialog>();
  Wait(2);
  Picture("deprecated");
  Tap("Buttons/Close", 2);
  EXPECT_FALSE(Shown<AccountBindingsGKIDDeprecatedDialog>());
}

// Asks for deletion twice: the first is revoked in time and gives the same account and token back,
// the second is revoked too late and leaves the player with a new account.
TEST_F(AccountTest, ADeletionCanBeRevokedUntilItIsDue) {
  const std::string mine = Clide(), token = VorlaProvider::Vorla();
  // Must return void, because a failing ASSERT_TRUE leaves the lambda with a plain return. It ends
  // with the pending-deletion question on the screen.
  const auto askForDeletion = [&] {
    Tap("Options");
    Tap("Buttons/Support", 2);
    Tap("Page/Delete", 2);
    Picture("delete");
    Tap("Buttons/Delete", 2);
    Tap("Buttons/A", 1);
    ASSERT_TRUE(Until([&] { return !FindComponents<AccountPendingDeletionErrorComponent>().empty(); }));
    Wait(2);
  };
  askForDeletion();
  Picture("pending");
  // The back key must not get past the question, whose buttons are tapped next.
  PressBack();
  // Records the addresses instead of opening them. The reference below points into this object, so
  // the opener has to stay in place while the checks read it.
  PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  Tap("Question/Contact");
  const auto& opened = As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened;
  ASSERT_EQ(opened.size(), 1u);
  EXPECT_TRUE(opened[0].starts_with("mailto:")) << opened[0];
  EXPECT_NE(opened[0].find("subject=My%20account%20" + mine + "&body="), std::string::npos) << opened[0];
  Tap("Question/Revoke");
  Picture("revoke");
  Tap("Confirmation/Confirm", 1);
  ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(3);
  EXPECT_EQ(Clide(), mine);
  EXPECT_EQ(VorlaProvider::Vorla(), token);

  askForDeletion();
  // Moves the server's clock on by 15 * 24 * 60 = 21,600 minutes, which is 15 days and past the
  // due time.
  server->Control(Concat("clock?minutes=", 15 * 24 * 60));
  Tap("Question/Revoke");
  Tap("Confirmation/Confirm", 1);
  ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_NE(Clide(), mine) << "it is gone";
  EXPECT_NE(VorlaProvider::Vorla(), token);
  EXPECT_EQ(VorlaProvider::FirstEverVorla(), VorlaProvider::Vorla()) << "nothing leads back to it";
}

// The server links ilka to this account, then the game becomes a new device and gets the account
// back. The test plays the browser: it requests the address that the game opens.
TEST_F(AccountTest, TheBrowserBringsAnAccountToANewDevice) {
  const std::string mine = Clide();
  server->Control(Concat("link?gkid=ilka&clide=", mine));
  Become({});
  ASSERT_NE(Clide(), mine);
  PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  const auto& opened = As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened;
  const auto browse = [&](const std::string& url) {
    const Ref<WebRequest> page = WebRequest::Send(url);
    EXPECT_TRUE(Until([&] { return page->Done(); }));
    EXPECT_EQ(page->status, 200) << url;
    Wait(2);
  };

  OpenAccountDialog();
  Tap("Buttons/Recover", 2);
  Picture("recovery");
  Tap("Buttons/Recover", 3);
  Picture("web-view");
  ASSERT_EQ(opened.size(), 1u);
  const std::string page = opened[0];
  std::string forged = page;
  // The value begins 6 characters after the match, the length of "state="; its first four
  // characters are overwritten, so the page returns with a state that differs from the game's.
  forged.replace(forged.find("state=") + 6, 4, "0000");
  browse(forged + "&name=ilka");
  EXPECT_TRUE(Shown<VqxWebViewDialog>()) << "a redirect that the game has not asked for changes nothing";

  browse(page + "&name=ilka");
  EXPECT_FALSE(Shown<VqxWebViewDialog>());
  Picture("recovered");
  // Read before the button restarts the session, as the login may replace the token. The log check
  // at the end looks for this one and for the current one.
  const std::string token = VorlaProvider::Vorla();
  Tap("Buttons/A", 0);
  ComeHomeAgain();
  EXPECT_EQ(Clide(), mine);

  const std::string state = page.substr(page.find("state=") + 6, 36);
  // None of the last 10,000 log lines may hold a token, the account id, the state or a login code.
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(10000))
    for (const std::string& secret : {token, VorlaProvider::Vorla(), mine, state, std::string("code=")})
      EXPECT_EQ(line.message.find(secret), std::string::npos) << line.message;
}

// Goes through both promo dialogs to the sign-in dialog and back, and checks that the promo is due
// before they are shown and no longer afterwards.
TEST_F(AccountTest, APromoLeadsToTheSignInAndIsSpacedOut) {
  config::PromoInterstitialTemplate* promo = nullptr;
  for (config::PromoInterstitialTemplate& row : Ask<config::GameConfig>().PromoInterstitialTemplates)
    if (row.idLabel == "link_account") promo = &row;
  ASSERT_TRUE(promo);
  const auto isDue = [&] { return Ask<logic::Requirements>().IsRequirementsMet(promo->showRequirement.get()); };
  config::FeatureFlagsConfig& flags = *Ask<config::GameConfig>().FeatureFlags;
  const Ptr<config::FeatureFlagGroup> whereOffered = flags.SignInWithGoogleEnabled();
  flags.set_SignInWithGoogleEnabled(nullptr);
  EXPECT_FALSE(isDue()) << "there is nothing to sign in with";
  flags.set_SignInWithGoogleEnabled(whereOffered.get());
  EXPECT_TRUE(isDue());

  std::vector<bool> goesOn;
  for (const char* prefab : {"account/ThirdPartyLoginSurfaceDialog", "account/GkidSurfaceDialog"}) {
    Ref<PromoInterstitialDialog> dialog;
    // The screen arrives through the callback, which may come some frames later, so the loop waits
    // for it before Setup.
    Ask<EngineFactory>().InstantiateUIScreen<PromoInterstitialDialog>(
        Ask<assets::AssetsConfig>().GetAssetById(prefab), Ask<EngineFactory>().GetLayer(ScreenLayer::Top),
        {&Ask<EngineFactory>(), [&](PromoInterstitialDialog* made) { dialog = made; }});
    ASSERT_TRUE(Until([&] { return bool(dialog); })) << prefab;
    dialog->Setup(promo, {&Ask<EngineFactory>(), [&](bool next) { goesOn.push_back(next); }});
    dialog->Enter();
    Wait(2);
    Picture("promo");
    Tap("Buttons/Action", 2);
    EXPECT_TRUE(Shown<AccountBindingsSignInDialog>());
    Tap("Buttons/Close", 2);
    EXPECT_FALSE(dialog);
  }
  EXPECT_EQ(goesOn, std::vector({true, true})) << "the popups at home go on";
  EXPECT_FALSE(isDue());
}

TEST_F(AccountTest, ASignInMayMakeAPresentDue) {
  Tap("Tabs/Friends", 2);
  Ask<Signal<GKIDLoginChangedEvent>>().Dispatch({.loggedIn = true});
  Wait(3);
  EXPECT_TRUE(Shown<PlaySongScreen>()) << "it comes at home";
}

// ---- Before a session exists

class CompanySignIn final : public AuthProvider {
 public:
  LoginBy GetLoginBy() const override { return LoginBy::GKID; }
  bool IsCrossDevice() const override { return true; }
  bool IsSignedIn() const override { return isSignedIn; }
  std::string GetCurrentLoginId() const override { return "ilka"; }
  void Populate(AllInOneLoginCommand&) override {}
  // Fails first and succeeds next: attempts is 1 after the first call, which leaves isSignedIn
  // false, and 2 after the second, which sets it.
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
  // Resolved from the app's container, since these screens come up before a session.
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

// Each login brings its own warning: this device's login the one about cloud saves, the GKID login
// the one about lost progress. A pick counts after Confirm, so the cancelled one leaves the list
// empty.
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
