#include "game/ui/screens/DialogShade.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "game/ui/blur/UIBlurrer.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

static constexpr float kOverBlur = 0.6f;  // share of the shade's own strength

void DialogShade::OnInjected() {
  if (auto* screen = GetComponent<UIScreen>()) screen->SetShouldBlurBackground(true);
}

// The blur starts at its full strength. Without this, it would be seen for a frame before the dialog fades in.
void DialogShade::OnEnabled() {
  if (CanvasGroup* blur = blurrer ? blurrer->GetBlurrerCanvasGroup(Owner()) : nullptr) blur->SetAlpha(0);
}

void DialogShade::OnLateUpdate() {
  CanvasGroup* blur = blurrer ? blurrer->GetBlurrerCanvasGroup(Owner()) : nullptr;
  if (blur) blur->SetAlpha(GetComponent<CanvasGroup>()->Alpha());
  GetComponent<Graphic>()->SetTint({1, 1, 1, blur ? kOverBlur : 1});
}

}  // namespace lumaro
