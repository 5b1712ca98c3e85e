/*
 * Draws a one-row form in the console's style and keeps the address in the player preferences,
 * where GetSavedEmail finds it again.
 */
#include "game/devtools/console/plugins/OVEmailEntry.h"

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/input/Keyboard.h"
#include "engine/render/Screen.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

std::string OVEmailEntry::GetSavedEmail() { return New<EnginePlayerPrefsStorage>()->GetString(SAVED_EMAIL_KEY, ""); }

void OVEmailEntry::SetEmail(const std::string& address) {
  New<EnginePlayerPrefsStorage>()->SetString(SAVED_EMAIL_KEY, address);
}

void OVEmailEntry::OnGui() {
  constexpr auto field = "Email";
  constexpr float height = 50;
  const Gui::Skin& skin = Gui::DefaultSkin();
  Gui::BeginHorizontal(GetComponent<OVConsole>()->Style().BoxStyle());
  Gui::Label("Enter Email Address", skin.label, {.height = height});
  const GuiRoom room{.maxWidth = static_cast<float>(Screen::Width()) / 2, .height = height};
  textEntered = Gui::TextField(field, textEntered, skin.textField, room);
  // Asked for in each GUI pass, so the tester can type without tapping the field first.
  Gui::FocusField(field);
  const bool cancelled = Gui::Button(" Cancel ", skin.button, {.height = height});
  const bool confirmed = Gui::Button(" Ok ", skin.button, {.height = height});
  Gui::EndHorizontal();
  // Only Ok saves. Cancel and the Back key leave the stored address as it was, and saving must
  // come before the component is destroyed.
  if (confirmed) SetEmail(textEntered);
  if (confirmed || cancelled || Keyboard::WentDown(Key::Back)) Destroy(this);
}

}  // namespace lumaro
