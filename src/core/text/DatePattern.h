#pragma once
#include "core/text/Culture.h"
#include "core/time/DateTime.h"

namespace core {

enum class DateZone { Utc, Local };

// One letter names a form of the culture's: "d" and "D" the short and the long date, "t" and "T" the short and the long
// time, "g" and "f" those dates with the short time. Any other pattern is spelled out: "dddd dd/MM/yyyy HH:mm:ss tt".
std::string FormatDate(DateTime moment, std::string_view pattern, const Culture& culture, DateZone zone);

}  // namespace core
