#pragma once
#include <string_view>

namespace kestrun::ConfigUtils {

// Compares texts as people sort them: "item2" before "item10", "a01" equal to "a1", and without regard to case.
// Below 0 when a comes first, above 0 when b does.
int NaturalSortCompare(std::string_view a, std::string_view b);

}  // namespace kestrun::ConfigUtils
