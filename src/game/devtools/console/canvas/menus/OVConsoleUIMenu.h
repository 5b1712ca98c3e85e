#pragma once
#include "game/devtools/console/canvas/menus/OVConsoleUIMenuButton.h"

namespace lumaro {

// A panel with one button for each item of the open menu. It keeps unused buttons for the next refresh.
class OVConsoleUIMenu final : public Component {
 public:
  Signal<OVConsoleStateMenuItem> OnMenuItemSelected;
  void Setup(const std::vector<OVConsoleStateMenuItem>& menu);
  void Refresh(const std::vector<OVConsoleStateMenuItem>& menu);
  void MenuRemoved();  // removes all references to the menu tree from the buttons

 private:
  using VisualType = OVConsoleStateMenuItem::VisualType;
  OVConsoleUIMenuButton* GetPrefab(VisualType visualType) const;
  OVConsoleUIMenuButton* GetOrCreateButton(const OVConsoleStateMenuItem& menuItem);  // null when there is no template
  void CacheButton(OVConsoleUIMenuButton& button);
  void ButtonPressed(const OVConsoleStateMenuItem& menuItem) { OnMenuItemSelected.Dispatch(menuItem); }

  Ref<OVConsoleUIMenuButton> buttonPrefab;  // also used when one of the next two templates is missing
  Ref<OVConsoleUIMenuButton> toggleButtonPrefab, folderButtonPrefab;

  std::vector<Ref<OVConsoleUIMenuButton>> loadedButtons;
  OrderedMap<VisualType, std::vector<Ref<OVConsoleUIMenuButton>>> cachedButtons;
  Ref<Transform> activeButtonsParent;
  Ref<SceneObject> cachedButtonsParent;

 public:
  using Authored = Fields<Component, &OVConsoleUIMenu::buttonPrefab, &OVConsoleUIMenu::toggleButtonPrefab,
                          &OVConsoleUIMenu::folderButtonPrefab>;
};

}  // namespace lumaro
