#include "game/ui/input/PhysicalDragThreshold.h"

#include "engine/render/Screen.h"
#include "engine/ui/EventSystem.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

int PhysicalDragThreshold::Pixels(float dpi, float centimetres) {
  constexpr float kInchToCM = 2.54f, kFallbackDPI = 326, kUsualCM = 0.25f;
  return static_cast<int>((dpi > 0 ? dpi : kFallbackDPI) / kInchToCM * (centimetres > 0.01f ? centimetres : kUsualCM));
}

void PhysicalDragThreshold::Apply(EventSystem& eventSystem, const config::GameConfig& gameConfig) {
  eventSystem.dragThreshold = Pixels(Screen::Dpi(), gameConfig.UIConfig->dragThresholdInCM);
}

}  // namespace lumaro
