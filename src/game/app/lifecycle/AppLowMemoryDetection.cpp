#include "game/app/lifecycle/AppLowMemoryDetection.h"

#include "core/time/FrameClock.h"
#include "engine/app/Application.h"
#include "engine/assets/Resources.h"

namespace lumaro {

void AppLowMemoryDetection::OnInjected() { Application::LowMemory().Add(this, &AppLowMemoryDetection::OnLowMemory); }
void AppLowMemoryDetection::OnLowMemory() {
  const double now = FrameClock::Current().Time();
  if (timeOfLastWarning && now - *timeOfLastWarning < MinTimeBetweenWarnings)
    return Logger::WarnCh("Memory", "Device Low On Memory. Ignoring as we've only just flushed memory.");
  timeOfLastWarning = now;
  Logger::WarnCh("Memory", "Device Low On Memory. Flushing.");
  Resources::UnloadUnusedAssets();
}

}  // namespace lumaro
