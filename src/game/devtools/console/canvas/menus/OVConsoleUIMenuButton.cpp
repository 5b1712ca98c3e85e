/*
 * Shows a menu item on a button and lets separate look components follow its toggle value. Setup
 * stores the item, updates the labels and then signals the looks, which switch objects or tint
 * images. A click sends out the stored item.
 */
#include "game/devtools/console/canvas/menus/OVConsoleUIMenuButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace lumaro {

void OVConsoleUIMenuButton::OnCreated() {
  SetupLabels();
  if (button) button->OnClick.Add(this, &OVConsoleUIMenuButton::ButtonClicked);
}

void OVConsoleUIMenuButton::Setup(const OVConsoleStateMenuItem& item) {
  // Must come first, because both the labels and the listeners of OnRefreshVisuals read the stored
  // item.
  menuItem = item;
  SetupLabels();
  OnRefreshVisuals.Dispatch(this);
}

void OVConsoleUIMenuButton::SetupLabels() {
  for (const Ref<Label>& label : labels) {
    if (!label) continue;
    label->plain = true;
    label->SetText(menuItem.Text);
  }
}

void OVConsoleUIMenuButtonLook::OnCreated() {
  if (!menuButton) menuButton = GetComponent<OVConsoleUIMenuButton>();
  if (!menuButton) return;
  menuButton->OnRefreshVisuals.Add(this, &OVConsoleUIMenuButtonLook::UpdateColor);
  // Applies the current value at once, since a refresh sent before the connection was made would
  // be missed.
  UpdateColor(menuButton.get());
}

void OVConsoleUIMenuButtonActivator::UpdateColor(OVConsoleUIMenuButton* shown) {
  for (const Ref<SceneObject>& object : turnOn)
    if (object) object->SetActive(shown->ToggleValue());
  for (const Ref<SceneObject>& object : turnOff)
    if (object) object->SetActive(!shown->ToggleValue());
}

void OVConsoleUIMenuButtonColorer::UpdateColor(OVConsoleUIMenuButton* shown) {
  for (const Ref<Image>& image : imagesToColor)
    if (image) image->SetTint(shown->ToggleValue() ? activeColor : inactiveColor);
}

}  // namespace lumaro
