#include "game/robot/KeepPaceWithServer.h"

#include <chrono>
#include <thread>

#include "engine/app/FrameLoop.h"
#include "engine/app/HttpExchange.h"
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

static bool IsWaitingFor(const net::QVNetwork& network) {
  if (network.NumberOfRequestsInQueue() > 0 || IsAnyHttpExchangeRunning()) return true;
  if (SessionContext::Exists()) return IsFetchingBundles();
  return network.Active() && network.State() != net::NetworkState::Connected;
}

static void WaitForServer() {
  if (!LoginContext::Exists()) return;
  net::QVNetwork& network = (*LoginContext::Current)->Container()->Resolve<CommsBootstrap>()->Services().Network();
  network.FlushCallsBlocking(PatienceWithServer->value_or(TimeSpan::FromMinutes(1)));
  const std::chrono::duration<float> frame(FrameClock::Current().UnscaledDeltaTime());
  const auto start = std::chrono::steady_clock::now();
  while (IsWaitingFor(network) && std::chrono::steady_clock::now() - start < frame)
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

void KeepPaceWithServer() { FrameLoop::At(Turn::SystemEvents).Add(&WaitForServer); }

}  // namespace lumaro
