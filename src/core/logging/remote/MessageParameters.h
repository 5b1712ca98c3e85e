#pragma once
#include "core/logging/remote/LogFields.h"

namespace core {

// Makes fields of what a message says in the form "sku=gems_100 price={1.99 USD}". Fields that are there already stay.
void ExtractExtraParameters(LogFields& fields, std::string_view message);

}  // namespace core
