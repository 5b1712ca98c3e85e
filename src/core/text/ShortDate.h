#pragma once
#include "core/text/Culture.h"
#include "core/time/DateTime.h"

namespace core {

std::string ShortDate(DateTime moment, const Culture& culture);  // the day in UTC, as "26/12/2026" or "26.12.26"

}  // namespace core
