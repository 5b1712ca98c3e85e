#pragma once
#include "engine/scene/Component.h"

namespace lumaro::logic {
class PlayerNamingUtils;
}

namespace lumaro {

// Allows an input field only the characters of a player's name, and limits the length. With `IsSearchBox`, it also
// allows the number after a name: "Mia#4071".
class PlayerNameInputValidator final : public Component {
 public:
  static constexpr int MAX_NUM_DIGITS_IN_SEARCH_ID = 6;

  // 0: the character is not allowed.
  char16_t OnValidateInput(const std::string& text, int charIndex, char16_t c) const;

  void OnInjected() override;
  void OnDestroyed() override;

 private:
  bool CanAddCharAtIndex(std::u16string_view text, int charIndex, char16_t c) const;
  bool CanAddToSearch(std::u16string_view text, int charIndex, char16_t c) const;
  bool IsLengthOKForNameEntry(std::u16string_view text, int charIndex) const;
  bool IsBelowMaxLength(int charIndex) const;

  Inject<logic::PlayerNamingUtils> namingUtil;
  bool IsSearchBox = false, AllowSurrogatePairs = false;
  Ref<engine::InputField> InputField;  // null: the field on the same object

 public:
  using Self = PlayerNameInputValidator;
  using Authored = Fields<Component, &Self::IsSearchBox, &Self::AllowSurrogatePairs, &Self::InputField>;
};

}  // namespace lumaro
