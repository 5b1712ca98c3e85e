#pragma once
#include <string>
#include <string_view>

namespace core {

// Writes "a%20b" for "a b". Only ASCII letters, digits and the characters in `plain` stay as they are. The default fits
// into any part of a web address. For the name of a file, pass "-_".
std::string PercentEncoded(std::string_view text, std::string_view plain = "-._~");

}  // namespace core
