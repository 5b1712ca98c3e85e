#pragma once
#include "logic/Systems.h"

namespace lumaro::logic {
class BasicRewardTransactionStep;
class CurrencyTransactionStep;
class GachaBoxTransactionStep;
class Transaction;
class TransactionStep;
}  // namespace lumaro::logic

namespace lumaro {

// Keeps steps alive. src/logic releases steps that have been seen, so hold them like this to show them for longer than
// a frame.
using TransactionSteps = std::vector<Ref<logic::TransactionStep>>;
using CurrencySteps = std::vector<Ref<logic::CurrencyTransactionStep>>;

template <class TStep>
std::vector<Ref<TStep>> Held(const std::vector<TStep*>& steps) {
  return {steps.begin(), steps.end()};
}

}  // namespace lumaro
