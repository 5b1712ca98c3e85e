#include "game/rhythmgame/calibration/ManualCalibrationNumericTapArea.h"

#include "engine/ui/EventSystem.h"
#include "game/rhythmgame/input/InputController.h"

namespace lumaro {

void ManualCalibrationNumericTapArea::OnInjected() {
  if (ActiveInHierarchy()) inputController->AddInputListener(this);
}

// The object can be enabled before it is injected, and disabled after the session has ended.
void ManualCalibrationNumericTapArea::OnEnabled() {
  if (inputController) inputController->AddInputListener(this);
}

void ManualCalibrationNumericTapArea::OnDisabled() {
  if (inputController) inputController->RemoveInputListener(this);
}

void ManualCalibrationNumericTapArea::OnTouchStart(TouchInput& touch) {
  const std::vector<Ref<SceneObject>> hits = eventSystem->RaycastAll({touch.StartPosition.x, touch.StartPosition.y});
  if (!hits.empty() && hits.front() == Owner()) tapped.Dispatch(touch.LastSystemTimeDelta);
}

}  // namespace lumaro
