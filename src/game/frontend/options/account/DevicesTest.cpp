// Tests two devices of one player against one local server. Each device has its own data folder. Games are killed
// without warning.
#include <filesystem>

#include "core/objects/LiveObjects.h"
#include "engine/app/ScriptedServices.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/options/account/signin/AccountBindingsConflictDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserBasicInfo.h"

namespace lumaro {

namespace {

class DevicesTest : public OnlineGameTest {
 protected:
  void SetUp() override {
    std::filesystem::remove_all(devices);
    OnlineGameTest::SetUp();
  }
  void TearDown() override {
    OnlineGameTest::TearDown();
    std::filesystem::remove_all(devices);
  }
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = OnlineGameTest::Options();
    words.insert(words.end(), {"--sign-in", "anna", "--data", devices + device});
    return words;
  }

  // Kills the running game and starts the one of device `next`. Data that the killed game had not written to disk is
  // lost.
  void KillAndStart(const std::string& next, bool signsInSilently = true) {
    const std::string left = devices + "left";
    std::filesystem::copy(devices + device, left, std::filesystem::copy_options::recursive);
    FrameLoop::Quit();
    std::filesystem::remove_all(devices + device);
    std::filesystem::rename(left, devices + device);
    ResetStatics();
    LiveObjects::EndAll();
    Logger::Destroy();

    device = next;
    const bool isNew = !std::filesystem::exists(devices + device);
    LaunchOptions options = LaunchOptions::Read(Options());
    options.date.clear();  // the date was set at the first start, and time goes on from there
    StartApplication(options);
    StartGame(options);
    Google().signedIn = signsInSilently;
    if (isNew) {
      ASSERT_TRUE(Until([this] { return Shown<GDPRPrivacyScreen>() != nullptr; }));
      Wait(1);
      Tap("Continue", 0);
    }
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
    Wait(2);
  }

  static ScriptedGoogleSignIn& Google() {
    return *As<ScriptedGoogleSignIn>(PlatformServices::Current().googleSignIn.get());
  }
  std::string Clide() { return Ask<logic::UserBasicInfo>().Clide(); }
  bool IsSignedIn() {
    return Ask<ThirdPartyLoginRegistrar>().IsLoggedIn(ThirdPartyLoginProviderType::SignInWithGoogle);
  }
  void SignIn() {
    // A player who has not played a song has nothing to lose, so the game would not ask.
    Ask<logic::UserBeatmaps>().Cmd_SongStarted();
    Ask<ScreenManager>().RequestDialog<AccountBindingsSignInDialog>();
    Wait(2);
    Tap("Buttons/Google", 4);
  }

 private:
  const std::string devices = Concat(testing::TempDir(), "/devices-test-", getpid(), "/");
  std::string device = "phone";
};

TEST_F(DevicesTest, AGameThatIsKilledLosesNoAccount) {
  const std::string phone = Clide();
  SignIn();
  KillAndStart("tablet");
  const std::string tablet = Clide();
  ASSERT_NE(tablet, phone);

  SignIn();
  ASSERT_TRUE(Shown<AccountBindingsConflictDialog>());
  KillAndStart("tablet");
  EXPECT_EQ(Clide(), tablet) << "killed before the choice";
  EXPECT_FALSE(IsSignedIn());

  SignIn();
  Tap("Keep/Button", 1);
  Tap("Buttons/B", 3);
  KillAndStart("tablet", /*signsInSilently=*/false);
  EXPECT_EQ(Clide(), tablet) << "killed after the choice, and Google does not answer at the next start";
  Google().signedIn = true;
  Ask<Signal<RestartEvent>>().Dispatch({});
  ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
  ASSERT_TRUE(Until([this] { return SessionContext::Exists() && Shown<PlaySongScreen>(); }));
  Wait(2);
  EXPECT_EQ(Clide(), tablet) << "the sign-in has moved here";
  EXPECT_TRUE(IsSignedIn());

  KillAndStart("phone");
  EXPECT_EQ(Clide(), phone) << "it keeps its account without the sign-in";
  EXPECT_FALSE(IsSignedIn());
  SignIn();
  Tap("Switch/Button", 1);
  Tap("Buttons/B", 3);
  KillAndStart("phone");
  EXPECT_EQ(Clide(), tablet);
  EXPECT_TRUE(IsSignedIn());
}

}  // namespace

}  // namespace lumaro
