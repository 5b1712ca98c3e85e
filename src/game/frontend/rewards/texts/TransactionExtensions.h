#pragma once
#include "game/frontend/rewards/TransactionSteps.h"
#include "model/config.fwd.h"

namespace lumaro {

struct TransactionExtensions {
  // one line for the player; empty for most kinds
  static std::string GetGenericString(const logic::TransactionStep* step);

  // Passes let the player go on playing while all box slots are full.
  static config::HardGatePassRewardTemplate* TryGetHardGatePass(const logic::TransactionStep* step);
  static bool IsHardGatePassStep(const logic::TransactionStep* step) { return TryGetHardGatePass(step) != nullptr; }
  static TransactionSteps GetUnseenHardGatePasses(const logic::Transaction& transaction);
  static TimeSpan GetHardGateRewardDuration(const TransactionSteps& steps);  // of the passes among them

  static bool IsInGenericBox(const logic::TransactionStep* step);  // or is one
};

}  // namespace lumaro
