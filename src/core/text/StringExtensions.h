#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace core {

// True for an absolute address: a scheme, followed only by characters that an address may contain. After "scheme://"
// there must be a host.
bool IsValidURL(std::string_view source);

enum class StringComparison { Ordinal, IgnoreCase };
bool Contains(std::string_view source, std::string_view wanted, StringComparison compare);

// Returns the byte positions, from left to right and without overlaps. An empty searchString gives no positions.
std::vector<std::size_t> AllIndexesOf(std::string_view text, std::string_view searchString);

// `from` is a regular expression, and `to` may use its groups ("$1"). A malformed pattern throws an Error.
std::string ReplaceInsensitive(std::string_view text, std::string_view from, std::string_view to);

// Combines each character with the key, which repeats. A second call restores the input.
// This is no encryption: never use it for secrets.
std::u16string XOR(std::u16string_view input, std::u16string_view key);

// Replaces the two characters "\n" by a line break, and "\t" by a tab.
std::string ApplyTextFormatting(std::string_view text);

// Returns one byte for each two hexadecimal digits. Any other text throws an Error.
std::vector<std::uint8_t> StringToByteArray(std::string_view hex);

}  // namespace core
