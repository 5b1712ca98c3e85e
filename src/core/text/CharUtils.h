#pragma once
#include <string>
#include <string_view>

namespace core {

// Checks and changes the characters of names that players type. Lengths are in UTF-16 units, as on the server.

// Returns the character if a name may have it at that index, else 0. Allowed are letters and digits of any script, and
// single spaces, except at the start.
char16_t ValidateNameInput(std::u16string_view text, int charIndex, char16_t addedChar);
bool IsValidNameInput(std::string_view text);
// The same for free text: all characters except the halves of surrogate pairs.
inline char16_t ValidateBasicInput(std::u16string_view text, int charIndex, char16_t ch) {
  return ch >= 0xD800 && ch <= 0xDFFF ? u'\0' : ch;
}

bool IsCharJapanese(char16_t c);
// Checks the length of a name. A Japanese character counts as much as three letters.
bool StringMeetsLength(std::string_view text, int minLength = 3, int japaneseVal = 3);

// Removes emoji and other characters of two UTF-16 units, which some fonts and servers do not support.
std::string RemoveUtf16(std::string_view text);
std::string RemoveSurrogatePairs(std::string_view text, std::string_view replacementCharacter = "*?*");
std::string RemoveSymbols(std::string_view text);  // keeps letters, digits and spaces

const char* GetCharacterRangeName(char16_t ch);  // "Hiragana"; null for the few characters outside all blocks

std::string ToLower(std::string_view text);  // for any script: "ÉMILE" becomes "émile"
std::string ToUpper(std::string_view text);
std::string FoldCase(std::string_view text);  // for comparisons: "Straße" and "STRASSE" become equal
std::string_view TrimWhitespace(std::string_view text);

}  // namespace core
