#include "logic/analytics/VexorAnalyticsAsEvents.h"

#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/platform/VexorTime.h"

namespace lumaro::logic {

void VexorAnalyticsAsEvents::OnInjected() {
  Enabled = VexorEnvironment::IsInServerBuild() || VexorEnvironment::IsDebug();
}

void VexorAnalyticsAsEvents::Track(Ref<VexorAnalyticEvent> event) {
  if (!Enabled) return;
  event->EventTime = time->ExecutionTimestamp();
  event->SessionId = playerData->SessionGuid();
  event->SessionStartTime = playerData->SessionStartedTime();
  event->SessionNumber = playerData->SessionCount();
  event->AppId = playerData->AppId();
  event->AppVersion = playerData->ClientVersion();
  event->InstallId = playerData->InstallId();
  events->Dispatch(*event);
}

}  // namespace lumaro::logic
