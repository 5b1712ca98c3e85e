#pragma once
#include "game/app/IDiUpdater.h"
#include "game/devtools/autorunner/remote/RemoteControlListener.h"
#include "game/devtools/autorunner/remote/UdpNetworkSearch.h"

namespace lumaro {

class VantorAutoRunner;

// Lets a tool on another machine start and stop VantorAutoRunner. It has no passwords and can delete the player's
// progress. So it only listens with ./play --developer --remote-control. No packet can name a function to call.
class RemoteControl final : public Object, public IUpdatableBehaviour {
 public:
  static inline Static<std::optional<RemoteControlAddress>> Address;  // nullopt: the remote control is off

  int Port() const { return listener ? listener->Port() : 0; }  // 0: the remote control is off
  void OnInjected() override;
  void Update() override;

 private:
  std::optional<Bytes> Answer(const Bytes& packet);

  Inject<IDiUpdater> updater;
  Inject<VantorAutoRunner> autoRunner;
  std::unique_ptr<RemoteControlListener> listener;
  Ref<UdpNetworkSearch> networkSearch;
};

}  // namespace lumaro
