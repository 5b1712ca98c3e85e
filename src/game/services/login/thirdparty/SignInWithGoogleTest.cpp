/*
 * Tests the Google sign-in against a scripted SDK, with simulated frames in place of real time.
 * Each call of Start stands for a new start of the game: the object is new, while the stored
 * preference remains from the one before.
 */
#include "core/testing/Frames.h"
#include "engine/app/Application.h"
#include "engine/app/ScriptedServices.h"
#include "game/services/login/thirdparty/NoxSocialSignInWithGoogle.h"
#include "gtest/gtest.h"

namespace lumaro {

namespace {

class GoogleTest : public testing::Test {
 protected:
  using Mode = NoxSocialSignInWithGoogle::AutoSignInMode;
  void SetUp() override { Application::Start({}); }

  // As at each start of the game: signs in without asking, if that is allowed.
  Ref<NoxSocialSignInWithGoogle> Start() {
    // There is no login manager, so these tests also cover the paths that check for null.
    auto social = New<NoxSocialSignInWithGoogle>(nullptr, "web-server-id", Mode::IfSignedInLastTime);
    Run(social->Init(), 15);
    return social;
  }
  void Run(Task<> task, int seconds) {
    const TaskHandle running = StartAsync(std::move(task));
    // Ten frames of 0.1 seconds make one second. The 15 seconds that Start allows are 150 frames,
    // enough for the silent limit of 10 seconds.
    for (int frame = 0; frame < seconds * 10 && !running.Done(); ++frame) frames.Run(1, 0.1f);
    EXPECT_TRUE(running.Done());
  }

  Frames frames;
  ScriptedGoogleSignIn& sdk = *As<ScriptedGoogleSignIn>(PlatformServices::Current().googleSignIn.get());
};

TEST_F(GoogleTest, ThePlayerIsSignedInAgainUntilTheySignOut) {
  sdk.account = {"Success", "anna", "proof"};
  const auto first = Start();
  EXPECT_FALSE(first->LoggedIn()) << "nobody has asked for it";
  Run(first->GetAuthTokenProvider()->SignIn(), 5);
  EXPECT_TRUE(first->LoggedIn());

  AllInOneLoginCommand login;
  const auto provider = first->GetAuthTokenProvider();
  provider->Populate(login);
  EXPECT_EQ(login.Credentials->signInWithGoogleToken, "proof");
  login.Result = {net::AuthResult::Code::Ok};
  // The first object was created with the preference off, so a reset to its default would undo the
  // sign-in.
  provider->HandleResult(login);
  const auto second = Start();
  EXPECT_TRUE(second->LoggedIn()) << "a login does not undo the player's own sign-in";
  second->SystemRequestedLogout();
  EXPECT_FALSE(Start()->LoggedIn());
}

TEST_F(GoogleTest, AnSdkThatNeverAnswersHoldsNobodyUp) {
  sdk.account = {"Success", "anna", "proof"};
  Run(Start()->GetAuthTokenProvider()->SignIn(), 5);
  sdk.answers = false;
  // The preference is still on, so Init does ask the SDK and gives up at its limit.
  EXPECT_FALSE(Start()->LoggedIn());
  // 200 seconds exceed the interactive limit of 180, so the task must end by itself.
  Run(Start()->GetAuthTokenProvider()->SignIn(), 200);
}

}  // namespace

}  // namespace lumaro
