#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

// Reports what a finger does with a widget: it enters, leaves or taps. Buttons use this component on their own object
// or on another one.
class UIInteractionComponent final
    : public Component,
      public IPointerDown,
      public IPointerUp,
      public IPointerEnter,
      public IPointerExit,
      public IPointerClick {
 public:
  bool Interactable() const { return interactable; }
  void SetInteractable(bool value) { interactable = value; }
  void AddEnterListener(const Callback<>& listener) { enterEvent.Add(listener); }
  // The value is true when the release counts as a click.
  void AddExitListener(const Callback<bool>& listener) { exitEvent.Add(listener); }
  void AddTapListener(const Callback<>& listener) { tappedEvent.Add(listener); }
  void HandlePointerEnter();  // for classes that follow the finger themselves
  void HandlePointerExit();

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent& event) override { HandlePointerEnter(); }
  void OnPointerExit(PointerEvent& event) override { HandlePointerExit(); }
  void OnPointerClick(PointerEvent& event) override;

 private:
  Signal<> tappedEvent, enterEvent;
  Signal<bool> exitEvent;
  bool pointerDown = false, pointerEntered = false, interactable = true;

 public:
  using Authored = Fields<Component, &UIInteractionComponent::interactable>;
};

}  // namespace lumaro
