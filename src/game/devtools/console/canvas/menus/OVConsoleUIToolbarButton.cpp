/*
 * Labels a toolbar button with its menu's name in capitals and reports clicks with that menu.
 * SetIsActive stores the state and then calls a virtual hook, through which the coloured variant
 * changes its tint.
 */
#include "game/devtools/console/canvas/menus/OVConsoleUIToolbarButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace lumaro {

void OVConsoleUIToolbarButton::OnCreated() {
  SetupLabel();
  if (button) button->OnClick.Add(this, &OVConsoleUIToolbarButton::ButtonClicked);
}

void OVConsoleUIToolbarButton::Setup(ConsoleMenu menu) {
  menuType = menu;
  SetupLabel();
}

void OVConsoleUIToolbarButton::SetupLabel() {
  std::string capitals(EnumName(menuType));
  for (char& letter : capitals) letter = static_cast<char>(std::toupper(letter));
  if (label) label->SetText(capitals);
}

void OVConsoleUIToolbarButton::SetIsActive(bool value) {
  isActive = value;
  IsActiveChanged();
}

void OVConsoleUIToolbarButtonColor::OnCreated() {
  // The base version fills the label and connects the click, so it must still run.
  OVConsoleUIToolbarButton::OnCreated();
  // isActive starts as false, so a new button gets inactiveColor before any state arrives.
  UpdateColor();
}

void OVConsoleUIToolbarButtonColor::UpdateColor() {
  if (imageToColor) imageToColor->SetTint(IsActive() ? activeColor : inactiveColor);
}

}  // namespace lumaro
