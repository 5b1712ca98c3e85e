#include "core/text/PercentEncoded.h"

#include "core/text/Ascii.h"

namespace core {

std::string PercentEncoded(std::string_view text, std::string_view plain) {
  constexpr std::string_view kHexDigits = "0123456789ABCDEF";
  std::string encoded;
  for (const char letter : text) {
    const char small = SmallAscii(letter);
    const auto byte = static_cast<unsigned char>(letter);
    if ((small >= 'a' && small <= 'z') || (letter >= '0' && letter <= '9') || plain.find(letter) != plain.npos)
      encoded += letter;
    else encoded += {'%', kHexDigits[byte / 16], kHexDigits[byte % 16]};
  }
  return encoded;
}

}  // namespace core
