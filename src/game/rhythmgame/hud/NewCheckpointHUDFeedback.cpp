#include "game/rhythmgame/hud/NewCheckpointHUDFeedback.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

Task<> NewCheckpointHUDFeedback::Play(Vec3 screenPosition) {
  if (!visuals) co_return;
  if (gameCanvas) visuals->SetPosition(gameCanvas->ScreenToWorldPoint(screenPosition));
  if (animation) co_await animation->PlayCoroutine();
}

}  // namespace lumaro
