#pragma once
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

struct TransactionExtensions {
  // One line of text for the player. Empty for most types of steps.
  static std::string GetGenericString(const logic::TransactionStep* step);

  // A hard gate pass lets the player play songs although all box slots are full.
  static config::HardGatePassRewardTemplate* TryGetHardGatePass(const logic::TransactionStep* step);
  static bool IsHardGatePassStep(const logic::TransactionStep* step) { return TryGetHardGatePass(step) != nullptr; }
  static TransactionSteps GetUnseenHardGatePasses(const logic::Transaction& transaction);
  // The total time of all passes among the steps.
  static TimeSpan GetHardGateRewardDuration(const TransactionSteps& steps);

  static bool IsInGenericBox(const logic::TransactionStep* step);  // whether the step is a generic box, or part of one
};

}  // namespace lumaro
