#pragma once
#include "game/app/IDiUpdater.h"
#include "game/devtools/autorunner/remote/RemoteControlListener.h"
#include "game/devtools/autorunner/remote/UdpNetworkSearch.h"

namespace lumaro {

class VantorAutoRunner;

// Lets a tool on another machine have the game play itself. It has no passwords and can delete the player's progress,
// so it listens only with ./play --developer --remote-control. No packet names anything that is called.
class RemoteControl final : public Object, public IUpdatableBehaviour {
 public:
  static inline Static<std::optional<RemoteControlAddress>> Address;  // none: it does not listen

  int Port() const { return listener ? listener->Port() : 0; }  // 0: it does not listen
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
