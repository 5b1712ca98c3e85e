#pragma once
#include "core/text/Culture.h"
#include "core/time/DateTime.h"

namespace core {

enum class DateZone { Utc, Local };

// Formats a date. A single letter is one of the culture's own forms: "d" short date, "D" long date, "t" short time, "T"
// long time, "g" short date and time, "f" long date and short time. Longer patterns name each part: "dddd dd/MM/yyyy
// HH:mm:ss tt".
std::string FormatDate(DateTime moment, std::string_view pattern, const Culture& culture, DateZone zone);

}  // namespace core
