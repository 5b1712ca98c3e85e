#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/PointerEvents.h"
#include "game/ui/widgets/Surface.h"

namespace lumaro {

enum class ButtonKind { Lit, Paper, Quiet, Destructive, Price, Row };  // Row: only changes its size

// The look of a button while it is touched. It gets a little smaller and loses its shadow or glow. It also shows when
// the button on the same object is disabled.
class PressLook final
    : public Component,
      public IPointerDown,
      public IPointerUp,
      public IPointerEnter,
      public IPointerExit {
 public:
  ButtonKind Kind() const { return kind; }
  void SetKind(ButtonKind kind);
  void SetDimmed(bool dimmed);  // the button looks disabled but can be pressed

  void OnPointerDown(PointerEvent& event) override { Set(pressed, true); }
  void OnPointerUp(PointerEvent& event) override { Set(pressed, false); }
  void OnPointerEnter(PointerEvent& event) override { Set(under, true); }
  void OnPointerExit(PointerEvent& event) override { Set(under, false); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  void Set(bool& state, bool value);
  bool CanBePressed() const;
  void Show();
  bool Down() const { return pressed && under; }

  ButtonKind kind = ButtonKind::Paper;
  bool dimmed = false;
  float offDelay = 0;  // seconds before a disabled button looks so: one that is disabled for a moment does not flash
  float offFor = 0;    // seconds since it was disabled
  bool pressed = false, under = false, on = true, shownDown = false;
  Tween scaling;

 public:
  using Authored = Fields<Component, &PressLook::kind, &PressLook::dimmed, &PressLook::offDelay>;
};

}  // namespace lumaro
