#pragma once
#include "game/app/IDiUpdater.h"

namespace lumaro {

class DeveloperSettings;
class LoadingScreenController;
struct InteractionLockStateChanged;

// Speeds up the game's time while input is locked, to shorten transitions for developers. The device setting
// DebugSettings_FastLoadingAnimations enables it.
class FastLoadingTransitions final : public Object, public IUpdatableBehaviour {
 public:
  void OnInjected() override;
  void Update() override;

 private:
  void OnInteractionLockChanged(const InteractionLockStateChanged& change);

  Inject<IDiUpdater> updater;
  Inject<LoadingScreenController> loadingScreen;
  Inject<DeveloperSettings> developerSettings;
  Inject<EventBus> eventBus;
  bool locked = false;
};

}  // namespace lumaro
