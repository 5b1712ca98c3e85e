#pragma once

namespace lumaro {

// Returns whether a page may be loaded. This is true for https and for pages from this device.
bool IsSafeWebAddress(std::string_view url);

// Returns the address without its query and fragment. They can contain secret codes, which must not be logged.
std::string WithoutQuery(std::string_view url);

// Returns the decoded value of the first parameter with this name, or an empty string.
std::string QueryParameter(std::string_view url, std::string_view name);

// Returns whether the address matches the pattern. "*" stands for any characters.
bool IsMatch(std::string_view input, std::string_view pattern);

}  // namespace lumaro
