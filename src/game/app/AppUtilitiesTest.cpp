/*
 * Runs the whole game with scripted platform services and checks three utilities: the handler of
 * links, the fixer of the lock screen and the wiping of the profile. Ask gets a service from the
 * running session, while the app's own container is reached through AppContext. The last test
 * starts the game as a player's build, in which a wipe must do nothing.
 */
#include "engine/app/ScriptedServices.h"
#include "game/app/AppContextUtils.h"
#include "game/app/SwayURLHandler.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/device/NativeUtils.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/robot/GameForTests.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"

namespace lumaro {

namespace {

using AppUtilitiesTest = GameTest;

TEST_F(AppUtilitiesTest, ARewardLinkIsClaimedInASessionAndOnlyWebLinksLeaveTheGame) {
  auto& opener = PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  auto canClaim = [this] {
    return Ask<logic::DeeplinkRewardSystem>().GetClaimLinkResultFromRewardId("hello").CanClaimLink();
  };
  // The handler of the app has no claimer, so this call only logs a warning. That is why the
  // reward can still be claimed below.
  AppContext::Instance().Container()->Resolve<SwayURLHandler>()->HandleURL("deeplinkreward:hello");
  // The empty link is dropped, and the second has no reward id. The other three go to
  // Application::OpenUrl, but just the https link may reach the opener.
  for (const char* url : {"", "deeplinkreward:", "action:shop", "file:///etc/passwd", "https://example.com/news"})
    Ask<SwayURLHandler>().HandleURL(url);
  EXPECT_TRUE(canClaim());
  Ask<SwayURLHandler>().HandleURL("deeplinkreward:hello");
  EXPECT_FALSE(canClaim());
  EXPECT_EQ(static_cast<ScriptedUrlOpener&>(*opener).opened, std::vector<std::string>{"https://example.com/news"});
  EXPECT_EQ(SwayURLHandler::GetActionId("action:shop"), "shop");
  EXPECT_EQ(SwayURLHandler::GetActionId("deeplinkreward:hello"), "");
}

TEST_F(AppUtilitiesTest, TheStartUpClearsTheLockScreenFlagsOnceInAProcess) {
  const auto& lockScreen = static_cast<ScriptedLockScreen&>(*PlatformServices::Current().lockScreen);
  // The game that the fixture started has already cleared the flags once. The direct call below
  // must not raise the count.
  EXPECT_EQ(lockScreen.cleared, 1);
  AndroidPasswordLockFixer::FixIssue(/*errorCodeToUse=*/1);
  EXPECT_EQ(lockScreen.cleared, 1);
}

TEST_F(AppUtilitiesTest, AWipeDeletesThePreferencesAndRestarts) {
  // The references are taken before the wipe, because the wipe ends the session through which Ask
  // finds services.
  const Ref<IPrefsStorage> prefs = &Ask<IPrefsStorage>();
  prefs->SetInt("wiped", 1);
  const Ref<DeviceSettings> settings = &Ask<DeviceSettings>();
  // Differs from the default, so that the check after the wipe can tell a reset value from an
  // untouched one.
  settings->HapticFeedback.SetValue(false);
  Ask<AppContextUtils>().WipeProfile();
  // The session is already gone when WipeProfile returns. The new one comes up in later frames,
  // hence the waiting below.
  EXPECT_FALSE(SessionContext::Exists());
  EXPECT_FALSE(prefs->HasKey("wiped"));
  EXPECT_TRUE(settings->HapticFeedback.Value()) << "the default";
  Wait(1);
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
}

class PlayersBuildTest : public GameTest {
  bool IsDeveloper() const override { return false; }
};

TEST_F(PlayersBuildTest, NeverWipesTheProfile) {
  Ask<IPrefsStorage>().SetInt("kept", 1);
  Ask<AppContextUtils>().WipeProfile();
  ASSERT_TRUE(SessionContext::Exists());
  EXPECT_TRUE(Ask<IPrefsStorage>().HasKey("kept"));
}

}  // namespace

}  // namespace lumaro
