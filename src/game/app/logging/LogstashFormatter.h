#pragma once
#include "core/logging/remote/LogFields.h"

namespace lumaro {

// Returns a record in the format of the log collector: one line of JSON without a line end. It shortens long fields,
// and removes secrets and the path of the user's home folder.
std::string FormatToJson(std::string_view message, const std::optional<LogFields>& fields, int maxFieldLength);

}  // namespace lumaro
