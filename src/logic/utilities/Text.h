#pragma once
#include "core/text/Ascii.h"

namespace lumaro::logic {

std::string NewGuidText();  // random, such as "3f0c…": 32 digits in groups 8-4-4-4-12

}  // namespace lumaro::logic
