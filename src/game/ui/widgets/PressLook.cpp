#include "game/ui/widgets/PressLook.h"

#include "core/time/FrameClock.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Selectable.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void PressLook::SetKind(ButtonKind value) {
  kind = value;
  Show();
}

void PressLook::SetDimmed(bool value) {
  dimmed = value;
  Show();
}

void PressLook::OnEnabled() {
  on = CanBePressed();
  Show();
}

void PressLook::OnDisabled() {
  pressed = under = shownDown = false;
  scaling.Kill();
  Placement()->SetLocalScale({1, 1, 1});
}

bool PressLook::CanBePressed() const {
  auto* selectable = GetComponent<Selectable>();
  auto* button = GetComponent<UIButton>();
  return (!selectable || selectable->IsInteractable()) && (!button || button->Interactable());
}

void PressLook::OnLateUpdate() {
  offFor = CanBePressed() ? 0 : offFor + FrameClock::Current().DeltaTime();
  const bool looksOn = CanBePressed() || offFor < offDelay;
  if (std::exchange(on, looksOn) != on) Show();
}

void PressLook::Set(bool& state, bool value) {
  state = value;
  const bool down = Down() && CanBePressed();
  if (std::exchange(shownDown, down) == down) return;
  const Motion& motion = down ? Motion::kPress : Motion::kRelease;
  const float scale = down ? 0.96f : 1;
  scaling.Kill();
  scaling = ScaleTo(*Placement(), {scale, scale, 1}, motion.seconds)
                .Ease(motion.ease)
                .Phase(UpdatePhase::Normal, /*unscaled=*/true);
  Show();
}

void PressLook::Show() {
  if (kind == ButtonKind::Row) return;
  const bool down = Down() && CanBePressed(), bright = on && !dimmed;
  if (auto* surface = GetComponent<Surface>()) {
    if (!bright && kind != ButtonKind::Quiet) surface->SetKind(Paper::Off);
    else if (kind == ButtonKind::Lit) surface->SetKind(down ? Paper::PressedLamp : Paper::Lamp);
    else if (kind == ButtonKind::Quiet) surface->SetKind(Paper::Quiet);
    else if (kind == ButtonKind::Price) surface->SetKind(Paper::Price);
    else surface->SetKind(down ? Paper::Pressed : Paper::Raised);
  }
  const Ink ink =
      !on                                                    ? Ink::Faint
      : dimmed                                               ? Ink::Bad  // the price is too high
      : kind == ButtonKind::Lit || kind == ButtonKind::Price ? Ink::Dark
      : kind == ButtonKind::Destructive
          ? Ink::Bad
          : Ink::Chalk;
  if (auto* face = GetComponent<Face>()) face->Paint(ink);
}

}  // namespace lumaro
