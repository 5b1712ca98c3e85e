// Draws the console's immediate-mode view: the top bar, the open sub-menu and the search field. OVConsoleLogScroll
// draws the log below them.
#include "core/text/CharUtils.h"
#include "engine/render/Screen.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

static constexpr int kConsoleDepth = std::numeric_limits<int>::max() - 10;  // other tools are drawn over the console
static constexpr float kNarrowestTopBar = 320, kMenuPadding = 10;           // pixels at scale 1

static std::string Bracketed(std::string_view label, bool selected) {
  return selected ? Concat("[", label, "]") : std::string(label);
}

// The style is created on first use, so a font set earlier is simply stored by SetFont until then.
// The scale is applied again on each call, which lets a change of the screen's density take effect
// at once.
const OVCStyle& OVConsole::Style() {
  if (!style) style = font ? OVCStyle(font) : OVCStyle();
  style->SetScale(GetGuiScale());
  return *style;
}

void OVConsole::SetFont(const Ref<engine::Font>& value) {
  font = value;
  if (style) style->SetFont(value);
}

// Falls back to 1 when the density is unknown, in the editor, or when BaseDPI could not serve as a
// divisor.
float OVConsole::GetGuiScale() const {
  if (Screen::Dpi() <= 0 || *isEditor || BaseDPI < 1) return 1;
  return Screen::Dpi() / static_cast<float>(BaseDPI);
}

float OVConsole::GetMenuHeight(float scale) {
  return static_cast<float>(Style().MenuStyle().fontSize) + kMenuPadding * scale;
}

void OVConsole::OnUpdate() {
  if (!logger || HasExternalUI()) return;
  // Outdated lines are dropped before the input is read, and OnGui draws after both, which is the
  // order that OVConsoleLogScroll asks for.
  logScroll.UpdateAutoScroll(*logger);
  logScroll.UpdateInput(GetMenuHeight(GetGuiScale()));
}

void OVConsole::OnGui() {
  Gui::KeepBackKey();
  if (HasExternalUI()) return;
  Gui::SetDepth(kConsoleDepth);
  DrawGUI(static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height()), GetGuiScale());
}

void OVConsole::DrawGUI(float width, float height, float scale) {
  Gui::BeginArea({0, 0, width, height}, Style().BoxStyle());
  DrawTopBar(width, scale);
  // Search is a menu without buttons, so its text field takes the place of the sub-menu.
  if (IsOpen(ConsoleMenu::Search)) DrawSearchField(width);
  else if (currentTopMenuIndex >= 0) DrawSubMenu(width, scale);

  // A body handler, such as the inspector of a selected line, replaces the log completely. While
  // it is set, no log line can be clicked.
  if (drawGUIBodyHandler) {
    drawGUIBodyHandler(width, height, scale);
  } else if (const LogEntryReference clicked = logScroll.DrawLogScroll(filter, Style(), {width, height})) {
    OnLogSelectedHandler.Dispatch(clicked);
    SetSelectedLogOnExternalUIs(clicked);
  }
  Gui::EndArea();
}

void OVConsole::DrawTopBar(float width, float scale) {
  std::vector<std::string> currentTopMenu;
  for (ConsoleMenu menu : kConsoleMenus) currentTopMenu.push_back(Bracketed(EnumName(menu), IsOpen(menu)));
  const GuiRoom room{.minWidth = kNarrowestTopBar * scale, .maxWidth = width, .height = GetMenuHeight(scale)};
  // Nothing is passed as selected, because the brackets already mark the open menu. A negative
  // result means that no button was pressed in this frame.
  const int pressed = Gui::Toolbar(/*selected=*/-1, currentTopMenu, Style().MenuStyle(), room);
  if (pressed < 0) return;
  // Closes an inspected line first, so that the log is visible again under the menu that opens.
  Defocus();
  OnMenuSelection(pressed);
}

void OVConsole::DrawSubMenu(float width, float scale) {
  std::vector<std::string> currentSubMenu;
  if (IsOpen(ConsoleMenu::Menu)) currentSubMenu = Menu.GetCurrentMenuLink();
  else
    for (const OVConsoleStateMenuItem& item : State().Menu)
      currentSubMenu.push_back(Bracketed(item.Text, item.ToggleValue));
  if (currentSubMenu.empty()) return Gui::Label("No Custom Menus...");

  const GuiStyle& menuStyle = Style().MenuStyle();
  // All columns share one width, that of the widest label, so no label is cut off unless it is
  // wider than the window.
  float itemWidth = static_cast<float>(menuItemWidth) * scale;
  for (const std::string& label : currentSubMenu)
    itemWidth = std::max(itemWidth, menuStyle.WidthOf(label) + kMenuPadding * scale);
  // At least one column remains when a label is wider than the window. The rows are rounded up: 5
  // labels in 3 columns give (5 + 2) / 3 = 2 rows.
  const int columns = std::max(1, static_cast<int>(width / itemWidth));
  const int rows = (static_cast<int>(currentSubMenu.size()) + columns - 1) / columns;
  const GuiRoom room{.height = GetMenuHeight(scale) * static_cast<float>(rows)};
  const int pressed = Gui::ButtonGrid(/*selected=*/-1, currentSubMenu, columns, menuStyle, room);
  if (pressed < 0) return;
  Defocus();
  OnSubMenuClicked(pressed);
}

void OVConsole::DrawSearchField(float width) {
  constexpr auto name = "SearchTF";
  const std::string typed = Gui::TextField(name, filter.searchTerm, Style().SearchStyle(), {.minWidth = width});
  // Case is ignored here. Otherwise a field that holds "Net" would differ from the stored "net" in
  // each frame, and Defocus would keep closing the inspected line.
  if (FoldCase(typed) != FoldCase(filter.searchTerm)) {
    Defocus();
    SetSearchTerm(FoldCase(typed));
  }
  // The focus is requested in each frame, so the user can type without tapping the field first.
  Gui::FocusField(name);
}

}  // namespace lumaro
