#pragma once
#include "core/text/Ascii.h"

namespace lumaro::logic {

std::string NewGuidText();  // random, such as "3f0c…", with 32 digits in groups of 8-4-4-4-12

}  // namespace lumaro::logic
