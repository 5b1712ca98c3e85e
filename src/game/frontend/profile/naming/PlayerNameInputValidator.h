#pragma once
#include "engine/scene/Component.h"

namespace lumaro::logic {
class PlayerNamingUtils;
}

namespace lumaro {

// Lets only such letters into an input field as a player's name may have, and limits its length.
// A search box also takes the number behind a name: "Mia#4071".
class PlayerNameInputValidator final : public Component {
 public:
  static constexpr int MAX_NUM_DIGITS_IN_SEARCH_ID = 6;

  char16_t OnValidateInput(const std::string& text, int charIndex, char16_t c) const;  // 0: refused

  void OnInjected() override;
  void OnDestroyed() override;

 private:
  bool CanAddCharAtIndex(std::u16string_view text, int charIndex, char16_t c) const;
  bool CanAddToSearch(std::u16string_view text, int charIndex, char16_t c) const;
  bool IsLengthOKForNameEntry(std::u16string_view text, int charIndex) const;
  bool IsBelowMaxLength(int charIndex) const;

  Inject<logic::PlayerNamingUtils> namingUtil;
  bool IsSearchBox = false, AllowSurrogatePairs = false;
  Ref<engine::InputField> InputField;  // none: the one on the same object

 public:
  using Self = PlayerNameInputValidator;
  using Authored = Fields<Component, &Self::IsSearchBox, &Self::AllowSurrogatePairs, &Self::InputField>;
};

}  // namespace lumaro
