#include "game/frontend/tutorials/gates/FtueTabsBlurBackground.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/tutorials/FtueUiElements.h"

namespace lumaro {

void FtueTabsBlurBackground::OnMainScreenEnter() {
  DisableBackgroundBlur();
  if (!ActiveAndEnabled()) return;
  ftueUiElement->Refresh();
  if (!ftueUiElements->CanShowElementId(ftueUiElement->FtueTaggableId(), /*defaultShows=*/true))
    fadeInAni->PlayFromStart();
}

void FtueTabsBlurBackground::FlowAnimation_StartBlur(float duration) {
  if (!shouldBlurBackground || BackgroundBlurred()) return;
  CanvasGroup* blur = EnableBackgroundBlur();
  if (!blur) return;
  blur->SetAlpha(0);
  FadeTo(*blur, 1, duration);
}

}  // namespace lumaro
