#include "game/robot/KeepPaceWithServer.h"

#include <chrono>
#include <thread>

#include "engine/app/FrameLoop.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/services/comms/CommsBootstrap.h"

namespace lumaro {

static bool WaitsForServer() {
  if (!LoginContext::Exists()) return false;
  const CommsBootstrap* comms = (*LoginContext::Current)->Container()->Resolve<CommsBootstrap>();
  return !SessionContext::Exists() || comms->GetNumberOfRequestsInQueue() > 0;
}

void KeepPaceWithServer() {
  FrameLoop::At(Turn::SystemEvents).Add([] {
    if (WaitsForServer()) std::this_thread::sleep_for(std::chrono::duration<float>(FrameClock::Current().UnscaledDeltaTime()));
  });
}

}  // namespace lumaro
