#pragma once
#include "engine/scene/SceneObject.h"
#include "game/devtools/console/OVConsoleState.h"

namespace lumaro {

// One button of the canvas view's top bar. It opens one ConsoleMenu.
class OVConsoleUIToolbarButton : public Component {
 public:
  Signal<std::optional<ConsoleMenu>> OnButton;

  void Setup(ConsoleMenu menu);
  ConsoleMenu ConsoleMenuType() const { return menuType; }
  bool IsActive() const { return isActive; }  // true while its menu is open
  void SetIsActive(bool value);
  void SetActive(bool active) { Owner()->SetActive(active); }
  void OnCreated() override;

 protected:
  virtual void IsActiveChanged() {}

 private:
  void SetupLabel();
  void ButtonClicked() { OnButton.Dispatch(menuType); }

  Ref<Button> button;
  Ref<Label> label;
  ConsoleMenu menuType = ConsoleMenu::Channels;
  bool isActive = false;

 public:
  using Authored = Fields<Component, &OVConsoleUIToolbarButton::button, &OVConsoleUIToolbarButton::label,
                          &OVConsoleUIToolbarButton::menuType>;
};

// A top bar button that changes its colour while its menu is open.
class OVConsoleUIToolbarButtonColor final : public OVConsoleUIToolbarButton {
 public:
  void OnCreated() override;

 protected:
  void IsActiveChanged() override { UpdateColor(); }

 private:
  void UpdateColor();

  Ref<Image> imageToColor;
  Color activeColor{1, 235 / 255.0f, 4 / 255.0f, 1};
  Color inactiveColor{1, 1, 1, 1};

 public:
  using Self = OVConsoleUIToolbarButtonColor;
  using Authored = Fields<OVConsoleUIToolbarButton, &Self::imageToColor, &Self::activeColor, &Self::inactiveColor>;
};

}  // namespace lumaro
