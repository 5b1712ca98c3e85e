#pragma once
#include "logic/transactions/TransactionStep.h"

namespace lumaro::logic {

// A step in one line, for logs and developers' tools: its kind, and for some kinds what it is about.
std::string ToString(const TransactionStep& step);

}  // namespace lumaro::logic
