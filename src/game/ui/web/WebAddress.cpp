/*
 * Examines web addresses as plain text and keeps no state between calls. Loading, logging and link
 * patterns each use their own function here, and only the reading of query parameters decodes
 * anything.
 */
#include "game/ui/web/WebAddress.h"

#include "core/text/Ascii.h"

namespace lumaro {

// Decodes the form encoding of queries: "a%2Bb+c" becomes "a+b c". A "%" without two hexadecimal
// digits after it is kept as an ordinary letter, so "%zz" stays "%zz".
static std::string DecodeForm(std::string_view text) {
  const auto digit = [](char letter) {
    const auto found = std::string_view("0123456789abcdef").find(SmallAscii(letter));
    return found == std::string_view::npos ? -1 : static_cast<int>(found);
  };
  std::string decoded;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const bool isCode = text[i] == '%' && i + 2 < text.size() && digit(text[i + 1]) >= 0 && digit(text[i + 2]) >= 0;
    if (isCode) {
      decoded += static_cast<char>(digit(text[i + 1]) * 16 + digit(text[i + 2]));
      i += 2;
    } else {
      decoded += text[i] == '+' ? ' ' : text[i];
    }
  }
  return decoded;
}

bool IsSafeWebAddress(std::string_view url) {
  const std::string lower = ToLowerAscii(url);
  if (lower.starts_with("https://")) return true;
  constexpr std::string_view kPlain = "http://";
  if (!lower.starts_with(kPlain)) return false;
  // If none of the three letters follows, the search returns npos. Less the 7 letters of the
  // prefix, that is still longer than the text, so substr takes all the rest.
  const std::string host = lower.substr(kPlain.size(), lower.find_first_of("/?#", kPlain.size()) - kPlain.size());
  const std::string name = host.substr(0, host.find(':'));
  return name == "127.0.0.1" || name == "localhost";
}

std::string WithoutQuery(std::string_view url) { return std::string(url.substr(0, url.find_first_of("?#"))); }

std::string QueryParameter(std::string_view url, std::string_view name) {
  const std::size_t question = url.find('?');
  if (question == url.npos) return {};
  std::string_view rest = url.substr(question + 1);
  rest = rest.substr(0, rest.find('#'));
  while (!rest.empty()) {
    const std::string_view pair = rest.substr(0, rest.find('&'));
    // Removes the pair and the "&" after it. The last pair has no "&", so the minimum keeps the
    // count within the text.
    rest.remove_prefix(std::min(rest.size(), pair.size() + 1));
    const std::size_t equals = pair.find('=');
    // Names are decoded before they are compared, and the first match ends the search. A name
    // without "=" gives an empty value, just like a missing one.
    if (DecodeForm(pair.substr(0, equals)) != name) continue;
    return equals == pair.npos ? "" : DecodeForm(pair.substr(equals + 1));
  }
  return {};
}

// Remembers only the last star and lets it grow when a later letter does not fit. For "abcbcd" and
// "a*bcd", the star first takes nothing and "bc" fits, but "d" meets "b". The star then grows to
// "bc", and the remaining "bcd" fits.
bool IsMatch(std::string_view input, std::string_view pattern) {
  std::size_t at = 0, next = 0;
  std::size_t lastStar = pattern.npos, inputAtStar = 0;
  while (at < input.size()) {
    // The star is tested before equality, so that a star in the input does not use up the star of
    // the pattern as a normal letter.
    if (next < pattern.size() && pattern[next] == '*') {
      lastStar = next++;
      inputAtStar = at;
    } else if (next < pattern.size() && pattern[next] == input[at]) {
      ++at;
      ++next;
    } else if (lastStar != pattern.npos) {  // the last "*" matches one more character
      next = lastStar + 1;
      at = ++inputAtStar;
    } else {
      return false;
    }
  }
  // The input is used up here, so the rest of the pattern may only consist of stars, which can
  // match nothing.
  return pattern.find_first_not_of('*', next) == pattern.npos;
}

}  // namespace lumaro
