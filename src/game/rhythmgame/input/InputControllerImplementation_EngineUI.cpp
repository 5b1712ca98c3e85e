/*
 * Collects touches with a full-size object on the HUD layer that exists from StartImplementation
 * to StopImplementation; Tick passes what it has caught to Handle.
 */
#include "game/rhythmgame/input/InputControllerImplementation_EngineUI.h"

#include "engine/ui/Touchable.h"
#include "game/ui/layout/LayerLayout.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

void InputControllerImplementation_EngineUI::StartImplementation() {
  // A second start replaces the old sheet, so two sheets can't collect touches at once.
  StopImplementation();
  SceneObject* sheet = SceneObject::Create("Input UI Touch Capturer", gameCanvas->HudLayer());
  QVUIExtensions::StretchToParent(*sheet->AddComponent<RectTransform>());
  sheet->AddComponent<Touchable>();
  sheet->Transform()->SetAsFirstSibling();  // behind everything else on its layer
  capturer = sheet->AddComponent<EngineUITouchCapturer>();
}

void InputControllerImplementation_EngineUI::StopImplementation() {
  // The field is cleared before the object goes, so a repeated stop does nothing. Destroying the
  // owner removes the whole sheet, not just the component.
  if (capturer) Destroy(std::exchange(capturer, nullptr)->Owner());
}

void InputControllerImplementation_EngineUI::Dispose() {
  StopImplementation();
  InputControllerImplementation::Dispose();
}

void InputControllerImplementation_EngineUI::Tick() {
  // The capturer is checked before each touch, so the loop ends if handling the previous one has
  // stopped this implementation.
  while (capturer && capturer->HasTouches()) {
    const EngineUITouchCapturer::UITouch touch = capturer->GetAndConsumeNextTouch();
    Handle({touch.fingerId, touch.phase, touch.position, touch.timestamp}, GetSystemTime(), EndDelta::LastMovement);
  }
}

}  // namespace lumaro
