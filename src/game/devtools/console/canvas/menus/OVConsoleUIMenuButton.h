#pragma once
#include "engine/scene/SceneObject.h"
#include "game/devtools/console/OVConsoleState.h"

namespace lumaro {

// One button of a menu panel: a channel, a level or an entry of the custom menu.
class OVConsoleUIMenuButton final : public Component {
 public:
  Signal<OVConsoleStateMenuItem> OnButton;
  Signal<OVConsoleUIMenuButton*> OnRefreshVisuals;

  void Setup(const OVConsoleStateMenuItem& item);
  const OVConsoleStateMenuItem& MenuItem() const { return menuItem; }
  bool ToggleValue() const { return menuItem.ToggleValue; }
  void ClearMenuItemLink() { menuItem.MenuItem = nullptr; }
  void SetActive(bool active) { Owner()->SetActive(active); }
  void OnCreated() override;

 private:
  void SetupLabels();
  void ButtonClicked() { OnButton.Dispatch(menuItem); }  // passes a copy, because the press changes menuItem

  Ref<Button> button;
  std::vector<Ref<Label>> labels;
  OVConsoleStateMenuItem menuItem;

 public:
  using Authored = Fields<Component, &OVConsoleUIMenuButton::button, &OVConsoleUIMenuButton::labels>;
};

// The base of components that show whether a menu button is on.
class OVConsoleUIMenuButtonLook : public Component {
 public:
  void OnCreated() override;

 protected:
  virtual void UpdateColor(OVConsoleUIMenuButton* shown) = 0;

 private:
  Ref<OVConsoleUIMenuButton> menuButton;  // null: the button on the same object

 public:
  using Authored = Fields<Component, &OVConsoleUIMenuButtonLook::menuButton>;
};

// Shows some objects while the button is on, and other objects while it is off.
class OVConsoleUIMenuButtonActivator final : public OVConsoleUIMenuButtonLook {
  void UpdateColor(OVConsoleUIMenuButton* shown) override;

  std::vector<Ref<SceneObject>> turnOn, turnOff;

 public:
  using Self = OVConsoleUIMenuButtonActivator;
  using Authored = Fields<OVConsoleUIMenuButtonLook, &Self::turnOn, &Self::turnOff>;
};

// Changes the colour of images when the button is switched on or off.
class OVConsoleUIMenuButtonColorer final : public OVConsoleUIMenuButtonLook {
  void UpdateColor(OVConsoleUIMenuButton* shown) override;

  std::vector<Ref<Image>> imagesToColor;
  Color activeColor{1, 235 / 255.0f, 4 / 255.0f, 1};
  Color inactiveColor{1, 1, 1, 1};

 public:
  using Self = OVConsoleUIMenuButtonColorer;
  using Authored = Fields<OVConsoleUIMenuButtonLook, &Self::imagesToColor, &Self::activeColor, &Self::inactiveColor>;
};

}  // namespace lumaro
