#include "game/services/errors/AppCrashDetection.h"

#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/lifecycle/AppState.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

namespace {

using AppCrashDetectionTest = GameTest;

TEST_F(AppCrashDetectionTest, ANoteLiesOnTheDeviceOnlyWhileTheAppIsInFront) {
  auto note = [this] { return Ask<IPrefsStorage>().GetString(AppCrashDetection::KEY_ACTIVITY_NAME, ""); };
  auto loadSong = [this] {
    Ask<Signal<Performance_AppStateChangedEvent>>().Dispatch(
        {Performance_AppStateChangedEvent::Stage::LoadedIntoRhythmGame, Beatmap("kites")});
  };
  EXPECT_EQ(note(), "LoadedIntoMainMenu");
  Ask<AppPauseResumeRestartDetection>().DebugSetPaused(true);
  loadSong();
  EXPECT_EQ(note(), "") << "the system may end it there";
  Ask<AppPauseResumeRestartDetection>().DebugSetPaused(false);
  loadSong();
  EXPECT_EQ(note(), "LoadedIntoRhythmGame:kites");
}

}  // namespace

}  // namespace lumaro
