#include "core/logging/Secrets.h"

#include <algorithm>
#include <string_view>

#include "core/text/Ascii.h"

namespace core {

namespace {

// In lower case. Names that end with one of these are secrets too: newVorla, environmentAuthToken.
constexpr std::string_view kSecretNames[] = {
    "vorla",          "ticket",   "token", "secret",      "password",
    "authentication", "authcode", "jwt",   "jsonpayload", "verification"};

bool StandsInName(char letter) {
  return (SmallAscii(letter) >= 'a' && SmallAscii(letter) <= 'z') || (letter >= '0' && letter <= '9') || letter == '_';
}

std::string_view NameBefore(std::string_view text, std::size_t sign) {
  while (sign > 0 && (text[sign - 1] == ' ' || text[sign - 1] == '"' || text[sign - 1] == '\\')) --sign;
  std::size_t begin = sign;
  while (begin > 0 && StandsInName(text[begin - 1])) --begin;
  return text.substr(begin, sign - begin);
}

struct Range {
  std::size_t begin, end;
};

// Finds a secret's value: quoted, or after = any word. The quotes may be escaped.
Range ValueAfter(std::string_view text, std::size_t sign) {
  std::size_t word = std::min(text.find_first_not_of(' ', sign + 1), text.size());
  std::size_t quote = std::min(text.find_first_not_of('\\', word), text.size());
  if (quote == text.size() || text[quote] != '"') {
    if (text[sign] != '=') return {word, word};
    return {word, std::min(text.find_first_of(" \t\n\\&,;)}]\"", word), text.size())};
  }
  std::size_t escapes = quote - word;
  for (std::size_t end = quote + 1;; ++end) {
    end = text.find('"', end);
    if (end == text.npos) return {quote + 1, text.size()};
    std::size_t slash = end;
    while (text[slash - 1] == '\\') --slash;
    if (end - slash <= escapes) return {quote + 1, slash};
  }
}

}  // namespace

bool IsSecretName(std::string_view name) {
  return std::ranges::any_of(kSecretNames, [&](std::string_view secret) {
    return name.size() >= secret.size() && EqualButForCase(name.substr(name.size() - secret.size()), secret);
  });
}

void HideSecrets(std::string& text) {
  if (text.find('=') == text.npos && text.find('"') == text.npos) return;  // true for nearly every line
  for (std::size_t i = 0; i < text.size(); ++i) {
    if ((text[i] != '=' && text[i] != ':') || !IsSecretName(NameBefore(text, i))) continue;
    auto [begin, end] = ValueAfter(text, i);
    if (begin != end) text.replace(begin, end - begin, "***");
  }
}

}  // namespace core
