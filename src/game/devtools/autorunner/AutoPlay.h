#pragma once
#include "game/app/IDiUpdater.h"
#include "game/devtools/autorunner/remote/UdpNetworkSearch.h"
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

class VantorAutoRunner;

// Starts the runner that plays the game unattended: ./play --developer --start AutoPlay, or "Auto/Play" in the console.
// Started from the command line, the program ends with the run.
class AutoPlay final : public MenuEntries, public IDiInitializedHandler, public IUpdatableBehaviour {
 public:
  static constexpr int kStarsOfAStart = 30;   // that the command line's run collects
  static inline Static<std::string> Failure;  // why that run has failed; empty: it has not

  void OnInjected() override;
  void OnDiInitialized() override;
  void Update() override;

 private:
  void Toggle();
  void OnEnded(const std::string& failure);
  void FindDevices();

  Inject<IDiUpdater> updater;
  Inject<VantorAutoRunner> runner;
  Ref<UdpNetworkSearch> networkSearch;  // once somebody has searched
};

}  // namespace lumaro
