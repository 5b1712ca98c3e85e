#include <gtest/gtest.h>

#include "engine/app/ScriptedServices.h"
#include "game/app/device/DeviceScreenRefreshRate.h"

namespace lumaro {
namespace {

TEST(DeviceScreenRefreshRate, TheGameRunsAtTheRateThatTheDisplayChose) {
  const struct {
    bool asks;
    float chosen;
    int expected;
  } cases[] = {{true, 59.5f, 60}, {true, 60.5f, 60}, {true, 61.5f, 62}, {true, 1, 90}, {false, 120, 90}};
  for (const auto& c : cases) {
    static_cast<ScriptedDisplayRate&>(*PlatformServices::Current().displayRate).chosen = c.chosen;
    DeviceScreenRefreshRate::SetTargetRefreshRate(90, c.asks);
    EXPECT_EQ(Application::TargetFrameRate(), c.expected) << c.chosen;
  }
}

}  // namespace
}  // namespace lumaro
