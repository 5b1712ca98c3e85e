#pragma once
#include "data/Ptr.h"
#include "game/frontend/rewards/TransactionSteps.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

// What purchases have brought that were claimed or restored behind the player's back, one line each.
struct IAPRewardTextGenerator {
  static std::string GetRewardText(const std::vector<Ptr<logic::model::IAPPurchaseData>>& productsClaimed);
  static std::string GetRewardText(const std::vector<Ref<logic::Transaction>>& transactions);  // nine lines at most
};

}  // namespace lumaro
