#pragma once
#include "core/logging/remote/LogFields.h"

namespace core {

// Turns the parts "sku=gems_100 price={1.99 USD}" of a message into fields. Existing fields do not change.
void ExtractExtraParameters(LogFields& fields, std::string_view message);

}  // namespace core
