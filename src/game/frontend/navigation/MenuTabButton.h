#pragma once
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Tab.h"

namespace lumaro {

enum class MenuTabButtonLook { Off, On, Locked, Claimable };
class MenuTabButtonState final : public TypedFlowMultiToggle<MenuTabButtonLook> {
 public:
  using State = MenuTabButtonLook;
};

// One tab of the tab bar. Its object usually has the components of `widgets/Tab`. A template can also show the tab only
// with `states`.
class MenuTabButton final : public Component {
 public:
  MainMenuModel::Tab Place() const { return place; }
  void Setup(Callback<> onSelected, bool isOn = false, bool isLocked = false, bool isClaimable = false);
  bool IsOn() const { return on; }
  void SetOn(bool isOn) { SetStates(isOn); }
  void SetStates(bool isOn);
  void SetClaimable(bool isClaimable);          // highlights the tab, unless it is open
  void EnableRooster(bool enabled, int count);  // if `count` is below 1, the badge has no number
  RectTransform* TabIcon() const;               // the position where rewards fly to; null without an icon

 private:
  MainMenuModel::Tab place = MainMenuModel::Tab::None;
  Ref<MenuTabButtonState> states;  // can be null
  bool on = false, locked = false, claimable = false;

 public:
  using Authored = Fields<Component, &MenuTabButton::place, &MenuTabButton::states>;
};

}  // namespace lumaro
