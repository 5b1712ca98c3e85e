#pragma once
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro::logic {

// Describes a step in one line, for logs and developer tools.
std::string ToString(const TransactionStep& step);

}  // namespace lumaro::logic
