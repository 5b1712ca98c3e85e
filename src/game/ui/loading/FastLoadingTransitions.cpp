#include "game/ui/loading/FastLoadingTransitions.h"

#include "engine/app/EngineClock.h"
#include "game/config/DeveloperSettings.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"

namespace lumaro {

void FastLoadingTransitions::OnInjected() {
  eventBus->AddListener<InteractionLockStateChanged>(this, &FastLoadingTransitions::OnInteractionLockChanged);
}

void FastLoadingTransitions::OnInteractionLockChanged(const InteractionLockStateChanged& change) {
  const bool hurries = change.LockEnabled && developerSettings->DebugSettings_FastLoadingAnimations.Value();
  if (std::exchange(locked, hurries) == hurries) return;
  if (locked) updater->AddUpdatable(this);
  else updater->RemoveUpdatable(this);
  Update();
}

void FastLoadingTransitions::Update() {
  EngineClock::Current().timeScale = !locked ? 1 : loadingScreen->TransitioningIn() ? 7 : 2;
}

}  // namespace lumaro
