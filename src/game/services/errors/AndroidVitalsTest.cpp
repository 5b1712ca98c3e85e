#include <gtest/gtest.h>

#include "engine/app/ScriptedServices.h"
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

}  // namespace
}  // namespace lumaro
