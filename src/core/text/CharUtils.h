#pragma once
#include <string>
#include <string_view>

namespace core {

// What kind of characters a text is made of, in units of UTF-16 as the server counts them. For names that players type.

// The unit when it may stand there in a name, else 0: letters and digits of any script, and single spaces, not first.
char16_t ValidateNameInput(std::u16string_view text, int charIndex, char16_t addedChar);
bool IsValidNameInput(std::string_view text);
// The same for free text: every unit but the halves of a surrogate pair.
inline char16_t ValidateBasicInput(std::u16string_view text, int charIndex, char16_t ch) {
  return ch >= 0xD800 && ch <= 0xDFFF ? u'\0' : ch;
}

bool IsCharJapanese(char16_t c);
// A Japanese character says as much as three letters, and counts so.
bool StringMeetsLength(std::string_view text, int minLength = 3, int japaneseVal = 3);

// Emoji and everything else that takes two units, where a font or a server cannot have it.
std::string RemoveUtf16(std::string_view text);
std::string RemoveSurrogatePairs(std::string_view text, std::string_view replacementCharacter = "*?*");
std::string RemoveSymbols(std::string_view text);  // keeps letters, digits and spaces

const char* GetCharacterRangeName(char16_t ch);  // "Hiragana"; none for the few units between the blocks

std::string ToLower(std::string_view text);   // letters of any script: "ÉMILE" becomes "émile"
std::string FoldCase(std::string_view text);  // for comparing: "Straße" and "STRASSE" become the same
std::string_view TrimWhitespace(std::string_view text);

}  // namespace core
