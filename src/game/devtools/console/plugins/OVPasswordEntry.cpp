/*
 * Hides the console again when it becomes visible without an accepted password, and draws a prompt
 * instead. The visibility handler decides whether to prompt, OnGui compares the typed text's
 * digest with the expected one, and OnUpdate then reopens the console. The flags `entering` and
 * `accepted` carry the state between these steps.
 */
#include "game/devtools/console/plugins/OVPasswordEntry.h"

#include "core/text/Utf16.h"
#include "data/ChecksumCalculator.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/render/Screen.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

OVPasswordEntry* OVPasswordEntry::RegisterToConsole(std::string password, std::string question) {
  if (!OVConsole::Exists()) return nullptr;
  auto& gate = (*OVConsole::instance)->RegisterPlugin<OVPasswordEntry>();
  gate.Password = std::move(password);
  gate.Question = std::move(question);
  return &gate;
}

OVPasswordEntry* OVPasswordEntry::RegisterHashedToConsole(std::string md5, std::string question) {
  OVPasswordEntry* gate = RegisterToConsole(std::move(md5), std::move(question));
  // Password now holds the digest. This flag keeps PasswordDigest from hashing it a second time.
  if (gate) gate->Md5Hashed = true;
  return gate;
}

std::string OVPasswordEntry::Hash(std::string_view str) {
  std::vector<std::uint8_t> bytes;
  // Each UTF-16 unit gives two bytes, the low one first: "m" (0x006D) becomes 6D 00. A digest made
  // elsewhere must use the same order to match.
  for (char16_t unit : ToUtf16(Concat(SALT, str, SALT))) {
    bytes.push_back(static_cast<std::uint8_t>(unit & 0xFF));
    bytes.push_back(static_cast<std::uint8_t>(unit >> 8));
  }
  return ChecksumCalculator::Calc(bytes);
}

std::string OVPasswordEntry::GetSavedPassword() const {
  return SaveLastPassword ? New<EnginePlayerPrefsStorage>()->GetString(SAVED_PASSWORD_KEY, "") : "";
}

void OVPasswordEntry::SetSavedPassword(const std::string& digest) {
  if (SaveLastPassword) New<EnginePlayerPrefsStorage>()->SetString(SAVED_PASSWORD_KEY, digest);
}

void OVPasswordEntry::OnStarted() {
  console = GetComponent<OVConsole>();
  console->OnVisiblityChanged.Add(this, &OVPasswordEntry::OnVisiblityChanged);
  OnVisiblityChanged();  // the console may already be open
}

void OVPasswordEntry::OnVisiblityChanged() {
  if (!console->Visible()) return;
  // Once true, this stays true for the component's life, because Accepted() also tests the flag
  // itself.
  accepted = Accepted();
  entering = !accepted;
  if (entering) console->SetVisible(false);
}

void OVPasswordEntry::OnUpdate() {
  // Both flags are true only between a correct entry in OnGui and this update.
  if (!entering || !accepted) return;
  textEntered.clear();
  entering = false;
  console->SetVisible(true);
}

void OVPasswordEntry::OnGui() {
  if (!entering) return;
  constexpr auto field = "Password";
  constexpr float height = 50;
  Gui::BeginHorizontal(console->Style().BoxStyle());
  if (!Question.empty()) Gui::Label(Question, Gui::DefaultSkin().label, {.height = height});
  const GuiRoom room{.maxWidth = static_cast<float>(Screen::Width()) / 2, .height = height};
  textEntered = Gui::PasswordField(field, textEntered, Gui::DefaultSkin().textField, room);
  Gui::FocusField(field);
  // There is no Ok button. The digest is compared in each pass, so the last correct letter is
  // enough. After Cancel, showing the console again brings the prompt back.
  if (Gui::Button(" Cancel ", Gui::DefaultSkin().button, {.height = height})) {
    entering = false;
  } else if (Hash(textEntered) == PasswordDigest()) {
    accepted = true;
    SetSavedPassword(PasswordDigest());
  }
  Gui::EndHorizontal();
}

}  // namespace lumaro
