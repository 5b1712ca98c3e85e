#pragma once
#include "core/Files.h"

namespace core {

// Any bytes as plain text, in the common alphabet with padding.
std::string ToBase64(std::span<const std::uint8_t> bytes);
std::string ToBase64(std::string_view text);
Bytes FromBase64(std::string_view base64);            // an Error when it is none
std::string TextFromBase64(std::string_view base64);  // what is no valid text becomes U+FFFD

}  // namespace core
