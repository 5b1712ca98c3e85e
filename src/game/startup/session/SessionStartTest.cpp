#include "core/objects/LiveObjects.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/LoginContext.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

namespace {

using SessionStart = GameTest;

// Long tests restart the session hundreds of times.
TEST_F(SessionStart, NothingOfAnOldLoginStaysInMemory) {
  LiveObjects::StartWatching();
  for (int i = 0; i < 3; ++i) Restart();
  const std::string objects = Concat(", ", LiveObjects::Count(), ",");
  for (const char* one : {"SessionLogin", "LoginManager", "UserService", "CMSManager"})
    EXPECT_NE(objects.find(Concat(", 1 lumaro.", one, ",")), std::string::npos) << one << " in" << objects;
}

// Stops at the privacy notice of the first start.
class BeforeTheFirstSession : public GameTest {
 protected:
  void SetUp() override {
    const LaunchOptions options = LaunchOptions::Read(Options());
    StartApplication(options);
    StartGame(options);
    ASSERT_TRUE(Until([this] { return Shown<GDPRPrivacyScreen>() != nullptr; }));
    Wait(1);
  }
};

TEST_F(BeforeTheFirstSession, ARestartDoesNotStartASecondOne) {
  AppContext::Instance().Container()->Resolve<Signal<RestartEvent>>()->Dispatch({});
  Wait(2);
  EXPECT_FALSE(LoginContext::Exists()) << "the player has not accepted the notice yet";
  Tap("Continue", 0);
  EXPECT_TRUE(Until(&IsHome));
}

}  // namespace

}  // namespace lumaro
