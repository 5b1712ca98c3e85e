#include "game/componentlibrary/menus/UIToggle.h"

namespace lumaro {

void UIToggle::OnInjected() {
  AddListener({this, &UIToggle::Toggle});
  toggle->OnValueChanged.Add(this, &UIToggle::OnToggleChanged);
}

void UIToggle::SetIsOn(bool on) {
  if (on == IsOn()) return;
  prevToggleOn = IsOn();
  toggle->SetIsOn(on);  // this calls OnToggleChanged at once
}

void UIToggle::OnToggleChanged(bool on) {
  if (on && prevToggleOn) {  // it was already on before other code switched it
    prevToggleOn = false;
    return;
  }
  toggleChangedEvent.Dispatch({prevToggleOn, IsOn()});
  if (disableInteractionWhenOn) SetInteractable(!IsOn());
}

void UIToggle::ResetOff() {
  SetIsOn(false);
  prevToggleOn = false;
}

void UIToggle::SetInteractable(bool value) {
  toggle->SetInteractable(value);
  UIButton::SetInteractable(value);
}

}  // namespace lumaro
