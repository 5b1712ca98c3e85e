#include "game/robot/KeepPaceWithServer.h"

#include <chrono>
#include <thread>

#include "engine/app/FrameLoop.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/services/comms/CommsBootstrap.h"
#include "net/transport/QVNetwork.h"

namespace lumaro {

static bool IsFetchingBundles() {
  return SessionContext::CurrentContainer()->Resolve<DrovikAssetLoader>()->AssetBundleManager().HasRunningTransfer();
}

static void WaitForServer() {
  if (!LoginContext::Exists()) return;
  net::QVNetwork& network = (*LoginContext::Current)->Container()->Resolve<CommsBootstrap>()->Services().Network();
  network.FlushCallsBlocking(TimeSpan::FromMinutes(1));
  const bool connectsOrDownloads =
      network.NumberOfRequestsInQueue() > 0 || !SessionContext::Exists() || IsFetchingBundles();
  if (connectsOrDownloads)
    std::this_thread::sleep_for(std::chrono::duration<float>(FrameClock::Current().UnscaledDeltaTime()));
}

void KeepPaceWithServer() { FrameLoop::At(Turn::SystemEvents).Add(&WaitForServer); }

}  // namespace lumaro
