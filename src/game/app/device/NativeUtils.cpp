#include "game/app/device/NativeUtils.h"

#include "engine/app/PlatformServices.h"

namespace lumaro {

void NativeUtils::OpenApplicationSettings() { Logger::Log("Only iOS support implemented right now"); }

void AndroidPasswordLockFixer::FixIssue(int errorCodeToUse) {
  *errorCode = errorCodeToUse;
  if (std::exchange(*hasApplied, true)) return;
  PlatformServices::Current().lockScreen->ClearWindowFlags([](std::string message) {
    Logger::Error(*errorCode, "FixAndroidLockingIssue failed:", message);
  });
}

}  // namespace lumaro
