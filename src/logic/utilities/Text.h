#pragma once
#include <string>
#include <string_view>

namespace lumaro::logic {

std::string ToLowerAscii(std::string_view text);  // for codes and keys; what players read is lowered by their language
std::string NewGuidText();                        // random, such as "3f0c…": 32 digits in groups 8-4-4-4-12

}  // namespace lumaro::logic
