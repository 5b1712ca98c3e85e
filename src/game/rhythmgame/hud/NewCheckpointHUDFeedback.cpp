#include "game/rhythmgame/hud/NewCheckpointHUDFeedback.h"

#include "engine/render/Screen.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

// The star of a missed note is almost below the screen, and only a piece of the effect would be visible there.
static constexpr float kLowestPlace = 0.1f;  // of the screen's height

Task<> NewCheckpointHUDFeedback::Play(Vec3 screenPosition) {
  if (!visuals) co_return;
  screenPosition.y = std::max(screenPosition.y, kLowestPlace * static_cast<float>(Screen::Height()));
  if (gameCanvas) visuals->SetPosition(gameCanvas->ScreenToWorldPoint(screenPosition));
  if (animation) co_await animation->PlayCoroutine();
}

}  // namespace lumaro
