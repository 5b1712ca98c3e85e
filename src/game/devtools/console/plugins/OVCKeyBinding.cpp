/*
 * Keeps one list of key bindings and checks it in each update from the longest combination to the
 * shortest, so a long combination gets its chance before a shorter one inside it. WasPressed
 * carries a binding's state from one update to the next; comparing it with the current state tells
 * press, hold and release apart. The static functions reach the list through Instance and do
 * nothing when that returns null. The same list supplies the lines of the map that the console
 * draws.
 */
#include "game/devtools/console/plugins/OVCKeyBinding.h"

#include <ranges>

#include "game/devtools/console/OVConsole.h"

namespace lumaro {

// ---- Binding

OVCKeyBinding::Binding::Binding(BindType bindType, KeysCombo keys) : type(bindType), keysCombo(std::move(keys)) {
  // all_of is true for an empty list, so an empty combination would count as pressed in every
  // frame.
  if (keysCombo.empty()) throw Error("Key combo can not be blank.");
}

// Leaves WasPressed alone, so replacing the action while the keys are held does not count as a new
// press.
void OVCKeyBinding::Binding::Set(Callback<> action, std::string description, bool alias) {
  callback = std::move(action);
  desc = std::move(description);
  Alias = alias;
}

// A key that is pressed and released in the same frame counts as held in that frame.
bool OVCKeyBinding::Binding::IsKeysPressed() const {
  return std::ranges::all_of(keysCombo, [](Key key) { return Keyboard::IsDown(key) || Keyboard::WentDown(key); });
}

void OVCKeyBinding::Binding::Call() const {
  if (callback) callback();
}

std::string OVCKeyBinding::Binding::ComboString() const {
  // The type is the index here, so the words must have the same order as BindType.
  constexpr const char* typeWords[] = {"DOWN ", "HOLD ", "UP "};
  std::string keys;
  for (Key key : keysCombo) keys += Concat(keys.empty() ? "" : "+", EnumName(key));
  return Concat(typeWords[static_cast<int>(type)], keys, desc.empty() ? "" : " = ", desc);
}

// ---- Adding and removing bindings

OVCKeyBinding* OVCKeyBinding::Instance() {
  if (!*OVConsole::isEditor || !OVConsole::Exists()) return nullptr;
  return &(*OVConsole::instance)->RegisterPlugin<OVCKeyBinding>();
}

void OVCKeyBinding::OnEnabled() {
  // Outside the editor the component switches itself off again.
  if (!*OVConsole::isEditor) SetEnabled(false);
}

void OVCKeyBinding::BindDown(KeysCombo keysCombo, Callback<> callback, std::string description,
                             std::vector<KeysCombo> alias) {
  Bind(BindType::Down, keysCombo, callback, description, alias);
}

void OVCKeyBinding::BindHold(KeysCombo keysCombo, Callback<> callback, std::string description,
                             std::vector<KeysCombo> alias) {
  Bind(BindType::Hold, keysCombo, callback, description, alias);
}

void OVCKeyBinding::BindUp(KeysCombo keysCombo, Callback<> callback, std::string description,
                           std::vector<KeysCombo> alias) {
  Bind(BindType::Up, keysCombo, callback, description, alias);
}

void OVCKeyBinding::Bind(BindType type, const KeysCombo& keysCombo, const Callback<>& callback,
                         const std::string& description, const std::vector<KeysCombo>& alias) {
  OVCKeyBinding* self = Instance();
  if (!self) return;
  self->FindOrCreateBinding(type, keysCombo).Set(callback, description, /*alias=*/false);
  // Each alias is a binding of its own with the same callback, so unbinding that callback removes
  // the aliases too.
  for (const KeysCombo& other : alias)
    self->FindOrCreateBinding(type, other).Set(callback, description, /*alias=*/true);
}

void OVCKeyBinding::Unbind(const Callback<>& callback) {
  UnbindDown(callback);
  UnbindHold(callback);
  UnbindUp(callback);
}

void OVCKeyBinding::Unbind(BindType type, const Callback<>& callback) {
  if (OVCKeyBinding* self = Instance())
    std::erase_if(
        self->bindings, [&](const Ref<Binding>& each) { return each->type == type && each->callback == callback; });
}

OVCKeyBinding::Binding* OVCKeyBinding::FindBinding(BindType type, const KeysCombo& keysCombo) const {
  for (const Ref<Binding>& binding : bindings)
    if (binding->type == type && binding->keysCombo == keysCombo) return binding.get();
  return nullptr;
}

OVCKeyBinding::Binding& OVCKeyBinding::FindOrCreateBinding(BindType type, const KeysCombo& keysCombo) {
  if (Binding* found = FindBinding(type, keysCombo)) return *found;
  const Ref<Binding> made = New<Binding>(type, keysCombo);
  bindings.push_back(made);
  // The sort is stable, and OnUpdate goes backwards, so among combinations of equal length the one
  // added last is checked first.
  SortStable(bindings, [](const Ref<Binding>& a, const Ref<Binding>& b) {
    return a->keysCombo.size() <=> b->keysCombo.size();
  });
  return *made;
}

// ---- Checking the keys

bool OVCKeyBinding::SharesAKeyWithAHeldDownBinding(const Binding& binding) const {
  // Example: Ctrl+S runs in one frame and ends that update before S is reached. In the next frame
  // S looks newly pressed, but Ctrl+S is still held and shares a key with it, so S does not run.
  return std::ranges::any_of(bindings, [&](const Ref<Binding>& other) {
    if (other == &binding || other->type != BindType::Down || !other->WasPressed) return false;
    return std::ranges::find_first_of(other->keysCombo, binding.keysCombo) != other->keysCombo.end();
  });
}

void OVCKeyBinding::OnUpdate() {
  // WasPressed counts as in use so that the frame of the release still gets through to the Up
  // bindings.
  const auto isInUse = [](const Ref<Binding>& binding) { return binding->WasPressed || binding->IsKeysPressed(); };
  // CanTriggerHandle is asked only when a binding is in use. While it returns false, WasPressed
  // does not change, so keys pressed in that time and still held afterwards count as a new press.
  if (std::ranges::none_of(bindings, isInUse) || (CanTriggerHandle && !CanTriggerHandle())) return;

  const std::vector<Ref<Binding>> checked = bindings;  // a copy, because a callback may add or remove bindings
  for (const Ref<Binding>& binding : std::views::reverse(checked)) {
    const bool pressed = binding->IsKeysPressed();
    // The new state is stored before any callback runs, and the check for shared keys below
    // already sees it for the longer bindings.
    const bool wasPressed = std::exchange(binding->WasPressed, pressed);
    // In the first frame wasPressed is still false, so a hold starts with the second.
    if (binding->type == BindType::Hold && wasPressed && pressed) binding->Call();
    if (binding->type == BindType::Up && wasPressed && !pressed) binding->Call();
    if (binding->type == BindType::Down && !wasPressed && pressed && !SharesAKeyWithAHeldDownBinding(*binding)) {
      binding->Call();
      // Ends the update, so at most one Down action runs per frame and the shorter bindings keep
      // their old state until the next one.
      return;
    }
  }
}

// ---- The list of bindings

bool OVCKeyBinding::ShowingMap() {
  // Compares the console's current draw function with this plugin's own, so the map no longer
  // counts as shown once something else has taken its place.
  return GetComponent<OVConsole>()->DrawGUIBodyHandler() == OVCDrawBodyHandler(this, &OVCKeyBinding::DrawBindings);
}

void OVCKeyBinding::ShowBindings(bool alias) {
  // Stored because the console calls DrawBindings later, without this argument.
  showingMapAlias = alias;
  OVConsole& console = *GetComponent<OVConsole>();
  console.SetVisible(true);
  console.Focus({this, &OVCKeyBinding::DrawBindings});
}

void OVCKeyBinding::HideBindings() {
  if (ShowingMap()) GetComponent<OVConsole>()->Defocus();
}

void OVCKeyBinding::ToggleShowBindings() {
  OVConsole& console = *GetComponent<OVConsole>();
  // If the map is set but the console is hidden, the other branch shows both and remembers that
  // the console was hidden.
  if (ShowingMap() && console.Visible()) {
    HideBindings();
    console.SetVisible(wasConsoleVisibleBeforeToggle);
  } else {
    wasConsoleVisibleBeforeToggle = console.Visible();
    ShowBindings(/*alias=*/false);
  }
}

std::vector<std::string> OVCKeyBinding::MapLines(bool alias) const {
  std::vector<std::string> lines;
  for (const Ref<Binding>& binding : bindings)
    if (alias || !binding->Alias) lines.push_back(binding->ComboString());
  return lines;
}

void OVCKeyBinding::DrawBindings(float width, float, float) {
  const GuiStyle& menuStyle = GetComponent<OVConsole>()->Style().MenuStyle();
  if (Gui::Button("CLOSE KEY BINDINGS MAP", menuStyle, {.minWidth = width})) HideBindings();
  Gui::BeginScrollView(scrollPosition);
  for (const std::string& line : MapLines(showingMapAlias))
    Gui::Label(line, Gui::DefaultSkin().label, {.maxWidth = width});
  Gui::EndScrollView();
}

}  // namespace lumaro
