#pragma once
#include "engine/input/Keyboard.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Runs actions for key combinations. It can show a list of them in place of the console's log.
// It only exists on a developer's machine (OVConsole::isEditor). Elsewhere the static functions do nothing.
//   OVCKeyBinding::BindDown({Key::Ctrl, Key::S}, {this, &Editor::Save}, "Save");
class OVCKeyBinding final : public Component {
 public:
  using KeysCombo = std::vector<Key>;
  using KeyBindCanTriggerDelegate = Func<bool>;
  enum class BindType { Down, Hold, Up };  // Hold calls the action in every frame except the first

  static OVCKeyBinding* Instance();
  // Binding the same keys again replaces the action. An alias is another combination for the same action.
  // An empty combination throws an Error.
  static void BindDown(KeysCombo keysCombo, Callback<> callback, std::string description,
                       std::vector<KeysCombo> alias = {});
  static void BindHold(KeysCombo keysCombo, Callback<> callback, std::string description,
                       std::vector<KeysCombo> alias = {});
  static void BindUp(KeysCombo keysCombo, Callback<> callback, std::string description,
                     std::vector<KeysCombo> alias = {});
  static void UnbindDown(const Callback<>& callback) { Unbind(BindType::Down, callback); }
  static void UnbindHold(const Callback<>& callback) { Unbind(BindType::Hold, callback); }
  static void UnbindUp(const Callback<>& callback) { Unbind(BindType::Up, callback); }
  static void Unbind(const Callback<>& callback);

  // While this function returns false, no action runs. Without it, actions also run while the user types into a text
  // field, so bind a single letter only together with such a function.
  KeyBindCanTriggerDelegate CanTriggerHandle;

  bool ShowingMap();
  void ShowBindings(bool alias);
  void HideBindings();
  void ToggleShowBindings();  // hiding the list also shows or hides the console as it was before
  std::vector<std::string> MapLines(bool alias) const;  // lines such as "DOWN Ctrl+S = Save"

  void OnEnabled() override;
  void OnUpdate() override;

 private:
  struct Binding final : Object {
    Binding(BindType bindType, KeysCombo keys);
    void Set(Callback<> action, std::string description, bool alias);
    bool IsKeysPressed() const;
    void Call() const;
    std::string ComboString() const;

    const BindType type;
    const KeysCombo keysCombo;
    Callback<> callback;
    std::string desc;
    bool Alias = false;
    bool WasPressed = false;
  };
  static void Bind(BindType type, const KeysCombo& keysCombo, const Callback<>& callback,
                   const std::string& description, const std::vector<KeysCombo>& alias);
  static void Unbind(BindType type, const Callback<>& callback);
  Binding* FindBinding(BindType type, const KeysCombo& keysCombo) const;
  Binding& FindOrCreateBinding(BindType type, const KeysCombo& keysCombo);
  bool SharesAKeyWithAHeldDownBinding(const Binding& binding) const;
  void DrawBindings(float width, float height, float scale);

  std::vector<Ref<Binding>> bindings;  // sorted by the number of keys, fewest first
  bool showingMapAlias = false;
  bool wasConsoleVisibleBeforeToggle = false;
  Vec2 scrollPosition;
};

}  // namespace lumaro
