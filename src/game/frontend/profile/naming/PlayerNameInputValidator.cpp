#include "game/frontend/profile/naming/PlayerNameInputValidator.h"

#include "core/text/Utf16.h"
#include "engine/ui/InputField.h"
#include "logic/profile/PlayerNaming.h"

namespace lumaro {

using logic::PlayerNamingUtils;

void PlayerNameInputValidator::OnInjected() {
  if (!InputField) InputField = GetComponent<engine::InputField>();
  InputField->Validate = {this, &PlayerNameInputValidator::OnValidateInput};
  InputField->characterLimit = IsSearchBox ? 0 : std::max(namingUtil->MaxLength(), 0);
}

void PlayerNameInputValidator::OnDestroyed() {
  if (InputField) InputField->Validate = {};
}

char16_t PlayerNameInputValidator::OnValidateInput(const std::string& text, int charIndex, char16_t c) const {
  return CanAddCharAtIndex(ToUtf16(text), charIndex, c) ? c : u'\0';
}

bool PlayerNameInputValidator::CanAddCharAtIndex(std::u16string_view text, int charIndex, char16_t c) const {
  const bool isSurrogate = c >= 0xD800 && c < 0xE000;
  if (isSurrogate && !AllowSurrogatePairs) return false;
  const bool isAboutNumber =
      text.find(PlayerNamingUtils::SearchDividerChar) != text.npos || c == PlayerNamingUtils::SearchDividerChar;
  if (IsSearchBox && isAboutNumber) return CanAddToSearch(text, charIndex, c);
  return IsLengthOKForNameEntry(text, charIndex) &&
         PlayerNamingUtils::TestIsValidateNameInputCharacter(text, charIndex, c);
}

bool PlayerNameInputValidator::CanAddToSearch(std::u16string_view text, int charIndex, char16_t c) const {
  const int length = int(text.size());
  const std::size_t found = text.find(PlayerNamingUtils::SearchDividerChar);
  if (found == text.npos)  // the character is the divider
    return charIndex == length && length >= namingUtil->MinLength() &&
           (namingUtil->MaxLength() < 0 || charIndex <= namingUtil->MaxLength());
  const int divider = int(found);
  if (charIndex <= divider)
    return PlayerNamingUtils::TestIsValidateNameInputCharacter(text, charIndex, c) && IsBelowMaxLength(divider);
  const int digits = length - divider - 1;
  return c >= u'0' && c <= u'9' && digits < MAX_NUM_DIGITS_IN_SEARCH_ID;
}

bool PlayerNameInputValidator::IsLengthOKForNameEntry(std::u16string_view text, int charIndex) const {
  return IsBelowMaxLength(charIndex) && IsBelowMaxLength(int(text.size()));
}

bool PlayerNameInputValidator::IsBelowMaxLength(int charIndex) const {
  return namingUtil->MaxLength() < 0 || charIndex < namingUtil->MaxLength();
}

}  // namespace lumaro
