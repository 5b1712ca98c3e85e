#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace core {

// Splits a text such as "1, 2 ,3". Spaces around the pieces are removed, and empty pieces stay.
// An empty text has no pieces.
std::vector<std::string> SplitBy(char delimiter, std::string_view text);
inline std::vector<std::string> SplitByComma(std::string_view text) { return SplitBy(',', text); }

// Reads whole numbers. Any other text throws an Error.
std::vector<int> SplitToIntByComma(std::string_view text);
std::vector<float> SplitToFloatByComma(std::string_view text);

}  // namespace core
