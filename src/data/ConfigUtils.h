#pragma once
#include <cstdint>
#include <string_view>

namespace kestrun::ConfigUtils {

// Compares texts as people sort them: "item2" comes before "item10", "a01" equals "a1", and case does not matter.
// Returns a negative number if a comes first, and a positive one if b does.
int NaturalSortCompare(std::string_view a, std::string_view b);

// The files of the content name their rows. Returns the id under which a database stores the row with this name.
std::uint32_t IdOfRow(std::string_view name);

}  // namespace kestrun::ConfigUtils
