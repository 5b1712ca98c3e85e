#pragma once
#include "game/app/IDiUpdater.h"

namespace lumaro {

class DeviceSettings;
class LoadingScreenController;
struct InteractionLockStateChanged;

// For developers who do not want to wait: with the device's DebugSettings_FastLoadingAnimations, time runs faster while
// input is locked.
class FastLoadingTransitions final : public Object, public IUpdatableBehaviour {
 public:
  void OnInjected() override;
  void Update() override;

 private:
  void OnInteractionLockChanged(const InteractionLockStateChanged& change);

  Inject<IDiUpdater> updater;
  Inject<LoadingScreenController> loadingScreen;
  Inject<DeviceSettings> deviceSettings;
  Inject<EventBus> eventBus;
  bool locked = false;
};

}  // namespace lumaro
