#pragma once
#include "game/componentlibrary/motion/FlowToggle.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

// A button that switches something on and off.
class UIToggle final : public UIButton {
 public:
  struct ToggleChangedState {
    bool LastOn = false, NowOn = false;
  };

  bool IsOn() const { return toggle->IsOn(); }
  void SetIsOn(bool on);
  void Toggle() { SetIsOn(!IsOn()); }
  void ResetOff();  // switches it off as if it had never been on
  void SetGroup(const Ref<ToggleGroup>& group) { toggle->SetGroup(group); }
  void AddToggleChangedEvent(const Callback<ToggleChangedState>& callback) { toggleChangedEvent.Add(callback); }
  void RemoveToggleChangedEvent(const Callback<ToggleChangedState>& callback) { toggleChangedEvent.Remove(callback); }
  void SetInteractable(bool value) override;
  void OnInjected() override;

 private:
  void OnToggleChanged(bool on);
  Ref<FlowToggle> toggle;
  bool disableInteractionWhenOn = false;
  bool prevToggleOn = false;
  Signal<ToggleChangedState> toggleChangedEvent;

 public:
  using Authored = Fields<UIButton, &UIToggle::toggle, &UIToggle::disableInteractionWhenOn>;
};

}  // namespace lumaro
