#pragma once
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/ui/theme/Tab.h"

namespace lumaro {

// A tab of the menu, beside the button and the looks that it has as a widget.
class MenuTabButton final : public Component {
 public:
  MainMenuModel::Tab Place() const { return place; }
  void Setup(Callback<> onSelected, bool isOn = false, bool isLocked = false, bool isClaimable = false);
  bool IsOn() const { return on; }
  void SetOn(bool isOn) { SetStates(isOn); }
  void SetStates(bool isOn);
  void SetClaimable(bool isClaimable);          // it calls the player, unless he is there already
  void EnableRooster(bool enabled, int count);  // below 1: a badge without a number
  RectTransform* TabIcon() const;               // where things fly to

 private:
  MainMenuModel::Tab place = MainMenuModel::Tab::None;
  bool on = false, locked = false, claimable = false;

 public:
  using Authored = Fields<Component, &MenuTabButton::place>;
};

}  // namespace lumaro
