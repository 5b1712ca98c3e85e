#pragma once
#include "game/devtools/console/menu/IMenuItem.h"

namespace lumaro {

enum class ConsoleMenu { Channels, Levels, Search, Menu, Hide };  // the top bar shows these names
inline constexpr ConsoleMenu kConsoleMenus[] = {
    ConsoleMenu::Channels, ConsoleMenu::Levels, ConsoleMenu::Search, ConsoleMenu::Menu, ConsoleMenu::Hide};

// One button of the open menu.
struct OVConsoleStateMenuItem {
  enum class VisualType { Button, Toggle, Folder, ParentFolder };
  std::string Text;
  bool ToggleValue = false;
  VisualType Visual = VisualType::Button;
  int Index = 0;              // the view passes this index to the console when the button is pressed
  Ref<IMenuItem> MenuItem{};  // null for channels, levels and "<<"
};

// The state that the console sends to its views.
struct OVConsoleState {
  int CurrentToolbarIndex = -1;  // -1: no menu is open
  std::vector<OVConsoleStateMenuItem> Menu;
  std::string SearchTerm;

  std::optional<ConsoleMenu> CurrentConsoleMenu() const {
    return CurrentToolbarIndex < 0 ? std::nullopt : std::optional(static_cast<ConsoleMenu>(CurrentToolbarIndex));
  }
};

}  // namespace lumaro
