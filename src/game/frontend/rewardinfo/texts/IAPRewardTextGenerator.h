#pragma once
#include "data/Ptr.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "model/vantor.model/purchases.fwd.h"

namespace lumaro {

// Describes purchases that were claimed or restored in the background, one line for each reward.
struct IAPRewardTextGenerator {
  static std::string GetRewardText(const std::vector<Ptr<vantor::model::IAPPurchaseData>>& productsClaimed);
  static std::string GetRewardText(const std::vector<Ref<logic::Transaction>>& transactions);  // at most nine lines
  static std::string LineOfMoney(int amount, const config::CurrencyDefinition* currency);
  static std::string LineOfCards(int amount, const config::CardTemplate* card);
};

}  // namespace lumaro
