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

// The rules let go of what has been seen, so whoever shows steps for longer than a frame holds them.
using TransactionSteps = std::vector<Ref<logic::TransactionStep>>;
using CurrencySteps = std::vector<Ref<logic::CurrencyTransactionStep>>;

template <class TStep>
std::vector<Ref<TStep>> Held(const std::vector<TStep*>& steps) {
  return {steps.begin(), steps.end()};
}

}  // namespace lumaro
