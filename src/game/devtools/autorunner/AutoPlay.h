#pragma once
#include "game/app/IDiUpdater.h"
#include "game/devtools/autorunner/remote/UdpNetworkSearch.h"
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

class VantorAutoRunner;

// Starts and stops the runner that plays the game unattended. It is started by ./play --developer --start AutoPlay, or
// by "Auto/Play" in the console's menu. When it was started from the command line, the program ends after the run.
class AutoPlay final : public MenuEntries, public IDiInitializedHandler, public IUpdatableBehaviour {
 public:
  static constexpr int kStarsOfAStart = 20;   // number of stars after which the command line's run ends
  static inline Static<std::string> Failure;  // why that run failed; empty: it did not fail

  void OnInjected() override;
  void OnDiInitialized() override;
  void Update() override;

 private:
  void Toggle();
  void OnEnded(const std::string& failure);
  void FindDevices();

  Inject<IDiUpdater> updater;
  Inject<VantorAutoRunner> runner;
  Ref<UdpNetworkSearch> networkSearch;  // null until a search was started
};

}  // namespace lumaro
