#pragma once
#include "core/logging/remote/LogFields.h"

namespace lumaro {

// One record as the log collector reads it: a line of JSON without its end. Long fields are cut, secrets blanked out.
std::string FormatToJson(std::string_view message, const std::optional<LogFields>& fields, int maxFieldLength);

}  // namespace lumaro
