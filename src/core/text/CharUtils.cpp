#include "core/text/CharUtils.h"

#include <unicode/locid.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/utf8.h>

#include "core/text/Utf16.h"

namespace core {

static bool IsCharSurrogate(char16_t ch) { return ch >= 0xD800 && ch < 0xE000; }

char16_t ValidateNameInput(std::u16string_view text, int charIndex, char16_t addedChar) {
  auto spaceAt = [&](int index) {
    return index >= 0 && index < static_cast<int>(text.size()) && u_isUWhiteSpace(text[index]);
  };
  // Many scripts write vowels and accents as characters of their own, which stand after a letter.
  const bool isMark = U_GET_GC_MASK(addedChar) & U_GC_M_MASK;
  bool accepted =
      u_isUWhiteSpace(addedChar)
          ? charIndex != 0 && !spaceAt(charIndex - 1) && !spaceAt(charIndex + 1)
          : u_isalnum(addedChar) || (isMark && charIndex != 0 && !spaceAt(charIndex - 1));
  return accepted ? addedChar : u'\0';
}

bool IsValidNameInput(std::string_view text) {
  std::u16string units = ToUtf16(text);
  for (std::size_t i = 0; i < units.size(); ++i)
    if (!ValidateNameInput(units, static_cast<int>(i), units[i])) return false;
  return true;
}

bool IsCharJapanese(char16_t c) { return (c >= 0x3040 && c <= 0x30FF) || (c >= 0x4E00 && c <= 0x9FBF); }

bool StringMeetsLength(std::string_view text, int minLength, int japaneseVal) {
  int length = 0;
  for (char16_t unit : ToUtf16(text)) length += IsCharJapanese(unit) ? japaneseVal : 1;
  return length >= minLength;
}

std::string RemoveUtf16(std::string_view text) { return RemoveSurrogatePairs(text, ""); }

std::string RemoveSurrogatePairs(std::string_view text, std::string_view replacementCharacter) {
  std::string kept;
  for (std::size_t i = 0; i < text.size();) {
    std::size_t begin = i;
    U8_FWD_1(text.data(), i, text.size());
    if (i - begin == 4) kept += replacementCharacter;  // a character of two UTF-16 units has four bytes in UTF-8
    else kept += text.substr(begin, i - begin);
  }
  return kept;
}

std::string RemoveSymbols(std::string_view text) {
  std::u16string kept;
  for (char16_t unit : ToUtf16(text))
    if (!IsCharSurrogate(unit) && (u_isalnum(unit) || (U_GET_GC_MASK(unit) & U_GC_Z_MASK))) kept += unit;
  return ToUtf8(kept);
}

std::string ToLower(std::string_view text) {
  std::string lower;
  return icu::UnicodeString::fromUTF8(text).toLower(icu::Locale::getRoot()).toUTF8String(lower);
}

std::string ToUpper(std::string_view text) {
  std::string upper;
  return icu::UnicodeString::fromUTF8(text).toUpper(icu::Locale::getRoot()).toUTF8String(upper);
}

std::string FoldCase(std::string_view text) {
  std::string folded;
  return icu::UnicodeString::fromUTF8(text).foldCase().toUTF8String(folded);
}

std::string_view TrimWhitespace(std::string_view text) {
  std::size_t begin = text.size(), end = 0;
  for (std::size_t i = 0; i < text.size();) {
    std::size_t here = i;
    UChar32 character;
    U8_NEXT(text.data(), i, text.size(), character);
    if (u_isUWhiteSpace(character)) continue;
    begin = std::min(begin, here);
    end = i;
  }
  return begin < end ? text.substr(begin, end - begin) : std::string_view();
}

}  // namespace core
