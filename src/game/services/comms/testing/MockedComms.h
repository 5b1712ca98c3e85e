#pragma once
#include "game/services/comms/ReadOnlyProfileGameService.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "net/hub/GameClock.h"
#include "net/testing/MockedHub.h"

namespace lumaro {

// For tests and stages: binds the services of a session without a server. Register more services on the result.
inline Ref<net::RpcServices> BindMockedComms(DiContainer& container, std::string clide = "me") {
  const Ref<net::RpcServices> hub = net::MockedHub(std::move(clide));
  const auto serverClock = New<SynchronizedClock>(Clock::CreateSystemClock());
  hub->Register(New<WriteAccessGameService>(serverClock));
  hub->Register(New<ReadOnlyProfileGameService>(serverClock));
  container.Bind<net::RpcServices>().FromInstance(hub).And<IOnlineStatus>();
  container.Bind<WriteAccessGameService>().FromInstance(hub->GetService<WriteAccessGameService>());
  container.Bind<ReadOnlyProfileGameService>().FromInstance(hub->GetService<ReadOnlyProfileGameService>());
  return hub;
}

}  // namespace lumaro
