#pragma once
#include "core/text/Culture.h"
#include "core/time/DateTime.h"

namespace core {

// Returns the time of day with seconds, in the culture's form: "14:03:07" or "2:03:07 PM".
std::string LongTime(DateTime moment, const Culture& culture);       // in UTC
std::string LocalLongTime(DateTime moment, const Culture& culture);  // in the device's time zone

}  // namespace core
