#include "core/text/StringExtensions.h"

#include <unicode/regex.h>
#include <unicode/unistr.h>
#include <charconv>
#include "core/objects/Error.h"
#include "core/text/Concat.h"

namespace core {

namespace {

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsHexDigit(char c) { return IsDigit(c) || (c >= 'a' && c <= 'f') || (c >= 'A' && c <= 'F'); }

bool IsScheme(std::string_view text) {
  if (text.empty() || !IsLetter(text.front())) return false;
  return std::ranges::all_of(
      text, [](char c) { return IsLetter(c) || IsDigit(c) || c == '+' || c == '-' || c == '.'; });
}

bool IsEscaped(std::string_view text) {
  constexpr std::string_view kNeverBare = "\"<>\\^`{|}\x7f";
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (static_cast<unsigned char>(text[i]) <= ' ' || kNeverBare.find(text[i]) != kNeverBare.npos) return false;
    if (text[i] == '%' && (i + 2 >= text.size() || !IsHexDigit(text[i + 1]) || !IsHexDigit(text[i + 2]))) return false;
  }
  return true;
}

icu::UnicodeString ToUnicode(std::string_view utf8) {
  return icu::UnicodeString::fromUTF8(icu::StringPiece(utf8.data(), static_cast<std::int32_t>(utf8.size())));
}

}  // namespace

bool IsValidURL(std::string_view source) {
  const std::size_t colon = source.find(':');
  if (colon == source.npos || !IsScheme(source.substr(0, colon))) return false;
  const std::string_view rest = source.substr(colon + 1);
  if (rest.empty() || !IsEscaped(rest)) return false;
  if (!rest.starts_with("//") || source.starts_with("file:")) return true;
  return rest.size() > 2 && rest.find_first_of("/?#:", 2) != 2;
}

bool Contains(std::string_view source, std::string_view wanted, StringComparison compare) {
  if (compare == StringComparison::Ordinal || wanted.empty()) return source.find(wanted) != source.npos;
  return ToUnicode(source).foldCase().indexOf(ToUnicode(wanted).foldCase()) >= 0;
}

std::vector<std::size_t> AllIndexesOf(std::string_view text, std::string_view searchString) {
  std::vector<std::size_t> found;
  if (searchString.empty()) return found;
  for (std::size_t at = text.find(searchString); at != text.npos;
       at = text.find(searchString, at + searchString.size()))
    found.push_back(at);
  return found;
}

std::string ReplaceInsensitive(std::string_view text, std::string_view from, std::string_view to) {
  UErrorCode status = U_ZERO_ERROR;
  const icu::UnicodeString input = ToUnicode(text);  // a variable, because the matcher only refers to it
  icu::RegexMatcher matcher(ToUnicode(from), input, UREGEX_CASE_INSENSITIVE, status);
  const icu::UnicodeString replaced = matcher.replaceAll(ToUnicode(to), status);
  if (U_FAILURE(status)) throw Error(Concat("Cannot replace \"", from, "\" by \"", to, "\": ", u_errorName(status)));
  std::string result;
  return replaced.toUTF8String(result);
}

std::u16string XOR(std::u16string_view input, std::u16string_view key) {
  std::u16string result(input);
  if (key.empty()) return result;
  for (std::size_t i = 0; i < result.size(); ++i) result[i] ^= key[i % key.size()];
  return result;
}

std::string ApplyTextFormatting(std::string_view text) {
  std::string formatted;
  while (!text.empty()) {
    const bool isEscape = text.starts_with("\\n") || text.starts_with("\\t");
    if (isEscape) formatted += text[1] == 'n' ? '\n' : '\t';
    else formatted += text[0];
    text.remove_prefix(isEscape ? 2 : 1);
  }
  return formatted;
}

std::vector<std::uint8_t> StringToByteArray(std::string_view hex) {
  if (hex.size() % 2 != 0 || !std::ranges::all_of(hex, IsHexDigit)) throw Error("Not pairs of hexadecimal digits");
  std::vector<std::uint8_t> bytes(hex.size() / 2);
  for (std::size_t i = 0; i < bytes.size(); ++i) std::from_chars(&hex[2 * i], &hex[2 * i] + 2, bytes[i], 16);
  return bytes;
}

}  // namespace core
