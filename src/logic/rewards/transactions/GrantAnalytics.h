#pragma once
#include "logic/utilities/Steps.h"

namespace lumaro::logic {

class CurrencyTransactionStep;
class Transaction;
class VexorAnalyticEvent;

// What the systems add to the analytics events of grants. Most of them stand above the transactions, so
// rules/GrantAnalytics.cpp sets these functions, and the container hands them down.
class GrantAnalytics final : public Object {
 public:
  Step<Transaction&, VexorAnalyticEvent&> AddToGrant = nullptr;
  Step<const CurrencyTransactionStep&, VexorAnalyticEvent&> AddToBalance = nullptr;  // after AddToGrant
};

}  // namespace lumaro::logic
