#include "game/robot/KeepPaceWithServer.h"

#include <chrono>
#include <cstdio>
#include <thread>

#include "engine/app/FrameTurns.h"
#include "engine/app/HttpExchange.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/services/comms/CommsBootstrap.h"
#include "logic/platform/VexorErrorCodes.h"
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

// A server whose clock stands behind the game's refuses its commands.
static void ExplainRefusal(const net::CommsException& error) {
  if (error.ErrorCode != logic::VexorErrorCodes::TimestampInFuture) return;
  std::fputs("This game runs faster than the server's clock. Start the server with --follow-clients.\n", stderr);
  Application::Quit();
}

static void WaitForServer() {
  if (!LoginContext::Exists()) return;
  net::RpcServices& services = (*LoginContext::Current)->Container()->Resolve<CommsBootstrap>()->Services();
  services.OnError.AddUnique(&ExplainRefusal);
  net::QVNetwork& network = services.Network();
  const TimeSpan patience = PatienceWithServer->value_or(TimeSpan::FromMinutes(1));
  network.FlushCallsBlocking(patience);
  const std::chrono::duration<double> frame(
      std::min<double>(FrameClock::Current().UnscaledDeltaTime(), patience.TotalSeconds()));
  const auto start = std::chrono::steady_clock::now();
  while (IsWaitingFor(network) && std::chrono::steady_clock::now() - start < frame)
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

void KeepPaceWithServer() { FrameTurns::At(Turn::SystemEvents).Add(&WaitForServer); }

}  // namespace lumaro
