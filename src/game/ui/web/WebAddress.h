#pragma once

namespace lumaro {

// Whether a page may be loaded: over https, or from this machine.
bool IsSafeWebAddress(std::string_view url);

// The address without its query and fragment. Those may hold codes, and belong in no log.
std::string WithoutQuery(std::string_view url);

// The decoded value of the first such parameter in the address's query; empty when there is none.
std::string QueryParameter(std::string_view url, std::string_view name);

// Whether an address fits a pattern in which each "*" stands for any run of characters.
bool IsMatch(std::string_view input, std::string_view pattern);

}  // namespace lumaro
