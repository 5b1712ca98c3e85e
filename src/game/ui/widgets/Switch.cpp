/*
 * Shows the value of a toggle with two surfaces, a groove and a knob. Enabling puts the knob in
 * its place at once, while later changes arrive through Show and let it slide. Both use Settle,
 * which does nothing unless both surfaces are set.
 */
#include "game/ui/widgets/Switch.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/widgets/Surface.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

void Switch::OnEnabled() {
  Toggle::OnEnabled();
  OnValueChanged.AddUnique(this, &Switch::Show);
  Settle(/*instant=*/true);
}

void Switch::Show(bool) { Settle(/*instant=*/false); }

void Switch::Settle(bool instant) {
  if (!groove || !knob) return;
  groove->SetKind(IsOn() ? Paper::LitGroove : Paper::Groove);
  knob->SetKind(IsOn() ? Paper::Lamp : Paper::Knob);
  auto& rect = *As<RectTransform>(knob->Placement());
  const Vec2 to{IsOn() ? 32.0f : -32.0f, 0};
  // A slide that is still running would otherwise keep pulling the knob towards the old side.
  moving.Kill();
  if (IsOn() && !instant) knob->LightUp();
  if (instant) rect.SetAnchoredPosition(to);
  else
    moving = AnchoredMoveTo(rect, to, Motion::kLampOn.seconds)
                 .Ease(Motion::kLampOn.ease)
                 .Phase(UpdatePhase::Normal, /*unscaled=*/true);
}

void Switch::ShowState(SelectionState state, bool) {
  if (auto* group = GetComponent<CanvasGroup>()) group->SetAlpha(state == SelectionState::Disabled ? 0.4f : 1);
}

}  // namespace lumaro
