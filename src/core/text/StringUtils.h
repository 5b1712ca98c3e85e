#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace core {

// Lists in one text, as "1, 2 ,3": white space around the pieces is dropped, empty pieces stay.
// An empty text has no pieces.
std::vector<std::string> SplitBy(char delimiter, std::string_view text);
inline std::vector<std::string> SplitByComma(std::string_view text) { return SplitBy(',', text); }

// Numbers as files write them. What is none is an Error.
std::vector<int> SplitToIntByComma(std::string_view text);
std::vector<float> SplitToFloatByComma(std::string_view text);

}  // namespace core
