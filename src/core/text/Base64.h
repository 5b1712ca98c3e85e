#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace core {

// Encodes bytes as text, in the usual alphabet with padding.
std::string ToBase64(std::span<const std::uint8_t> bytes);
std::string ToBase64(std::string_view text);
std::vector<std::uint8_t> FromBase64(std::string_view base64);  // throws an Error if the text is not Base64
std::string TextFromBase64(std::string_view base64);            // replaces bytes that are not valid text by U+FFFD

}  // namespace core
