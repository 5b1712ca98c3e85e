#include <gtest/gtest.h>

#include "engine/app/ScriptedServices.h"
#include "engine/loop/FrameLoop.h"
#include "game/services/errors/AndroidAnrWatcher.h"
#include "game/services/errors/AndroidVitals.h"

namespace lumaro {
namespace {

ScriptedVitals& Device() { return static_cast<ScriptedVitals&>(*PlatformServices::Current().vitals); }

TEST(AndroidVitals, TheLastExitIsReadOnceAndDescribed) {
  Device().lastExit = {.reason = 6, .status = 9, .description = "input timed out", .importance = 325};
  const auto exit = AndroidVitals::GetAppExitReason();
  ASSERT_TRUE(AndroidVitals::IsErrorReason(exit));
  for (const char* line :
       {"Reason Code: REASON_ANR\n", "Importance: IMPORTANCE_TOP_SLEEPING\n", "Details: input timed out\n"})
    EXPECT_NE(exit->ToString().find(line), std::string::npos) << exit->ToString();
  EXPECT_FALSE(AndroidVitals::GetAppExitReason());
}

TEST(AndroidAnrWatcher, PassesReportsToItsLatestCallbackAndRestsInTheBackground) {
  std::string heard;
  const auto owner = New<Object>();
  AndroidAnrWatcher::StartAnrSupervisor({owner, [&heard](const std::string&) { heard += "first"; }});
  AndroidAnrWatcher::StartAnrSupervisor({owner, [&heard](const std::string& report) { heard += report; }});
  Device().hangReport = "stuck";
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Tick(0.01f);
  EXPECT_EQ(heard, "stuck");

  const std::vector<AndroidAnrWatcher*> watchers = FindComponents<AndroidAnrWatcher>();
  ASSERT_EQ(watchers.size(), 1u);
  watchers[0]->OnAppPause(true);
  EXPECT_FALSE(Device().watching);
  watchers[0]->OnAppPause(false);
  EXPECT_TRUE(Device().watching);
  AndroidAnrWatcher::StopAnrSupervisor();
  EXPECT_FALSE(Device().watching);
}

}  // namespace
}  // namespace lumaro
