#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace core {

// An absolute address: a scheme, and after it only what an address may hold. "scheme://" must be followed by a host.
bool IsValidURL(std::string_view source);

enum class StringComparison { Ordinal, IgnoreCase };
bool Contains(std::string_view source, std::string_view wanted, StringComparison compare);

// Byte positions from left to right, without overlaps. An empty search text is found nowhere.
std::vector<std::size_t> AllIndexesOf(std::string_view text, std::string_view searchString);

// `from` is a regular expression, and `to` may name its groups ("$1"). A malformed pattern is an Error.
std::string ReplaceInsensitive(std::string_view text, std::string_view from, std::string_view to);

// Combines each unit with the key's, which repeats. Applied twice it gives the input back.
// It hides nothing from anybody who looks: never use it for secrets.
std::u16string XOR(std::u16string_view input, std::u16string_view key);

// Turns the two characters "\n" into a line break, and "\t" into a tab.
std::string ApplyTextFormatting(std::string_view text);

// One byte for each two hexadecimal digits. Any other text is an Error.
std::vector<std::uint8_t> StringToByteArray(std::string_view hex);

}  // namespace core
