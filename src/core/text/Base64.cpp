#include "core/text/Base64.h"

#include "core/objects/Error.h"
#include "core/text/Utf16.h"

namespace core {

static constexpr std::string_view kDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

static std::span<const std::uint8_t> AsBytes(std::string_view text) {
  return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

std::string ToBase64(std::string_view text) { return ToBase64(AsBytes(text)); }

std::string ToBase64(std::span<const std::uint8_t> bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (std::size_t i = 0; i < bytes.size(); i += 3) {
    auto byte = [&](std::size_t at) { return at < bytes.size() ? bytes[at] : 0u; };
    unsigned three = byte(i) << 16 | byte(i + 1) << 8 | byte(i + 2);
    for (int shift : {18, 12, 6, 0}) text += kDigits[three >> shift & 63];
  }
  for (std::size_t missing = (3 - bytes.size() % 3) % 3; missing > 0; --missing) text[text.size() - missing] = '=';
  return text;
}

std::vector<std::uint8_t> FromBase64(std::string_view base64) {
  std::size_t padding = base64.ends_with("==") ? 2 : base64.ends_with('=') ? 1 : 0;
  if (base64.size() % 4 != 0) throw Error("The text is no Base64");
  std::vector<std::uint8_t> bytes;
  bytes.reserve(base64.size() / 4 * 3);
  unsigned bits = 0;
  int count = 0;
  for (char digit : base64.substr(0, base64.size() - padding)) {
    std::size_t value = kDigits.find(digit);
    if (value == kDigits.npos) throw Error("The text is no Base64");
    bits = bits << 6 | static_cast<unsigned>(value);
    count += 6;
    if (count < 8) continue;
    count -= 8;
    bytes.push_back(static_cast<std::uint8_t>(bits >> count));
  }
  return bytes;
}

std::string TextFromBase64(std::string_view base64) {
  const std::vector<std::uint8_t> bytes = FromBase64(base64);
  std::string text;
  AssignUtf8(text, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  return text;
}

}  // namespace core
