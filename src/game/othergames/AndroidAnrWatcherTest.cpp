#include "game/othergames/AndroidAnrWatcher.h"

#include <gtest/gtest.h>

#include "engine/app/ScriptedServices.h"
#include "engine/loop/FrameLoop.h"

namespace lumaro {

namespace {

TEST(AndroidAnrWatcher, PassesReportsToItsLatestCallbackAndRestsInTheBackground) {
  auto& device = static_cast<ScriptedVitals&>(*PlatformServices::Current().vitals);
  std::string heard;
  const auto owner = New<Object>();
  AndroidAnrWatcher::StartAnrSupervisor({owner, [&heard](const std::string&) { heard += "first"; }});
  AndroidAnrWatcher::StartAnrSupervisor({owner, [&heard](const std::string& report) { heard += report; }});
  device.hangReport = "stuck";
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Tick(0.01f);
  EXPECT_EQ(heard, "stuck");

  const std::vector<AndroidAnrWatcher*> watchers = FindComponents<AndroidAnrWatcher>();
  ASSERT_EQ(watchers.size(), 1u);
  watchers[0]->OnAppPause(true);
  EXPECT_FALSE(device.watching);
  watchers[0]->OnAppPause(false);
  EXPECT_TRUE(device.watching);
  AndroidAnrWatcher::StopAnrSupervisor();
  EXPECT_FALSE(device.watching);
}

}  // namespace

}  // namespace lumaro
