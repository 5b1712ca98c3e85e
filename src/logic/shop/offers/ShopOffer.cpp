/*
 * Attaches a purchase to a shop offer and answers questions about it later. SellFor stores the
 * wrapper that StorePurchase, IsPurchaseInProgress and Sells read, so it has to run before they
 * can answer yes. A separate helper turns reward templates into a collection of reward records
 * that carry one common source.
 */
#include "logic/shop/offers/ShopOffer.h"

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/RewardRecords.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

void ShopOffer::SellFor(const config::BaseSkuMapping* price, Ptr<model::BasePurchaseDataPayload> payload,
                        RewardSource source, const std::string& product) {
  // The tracking data is filled in first, because the payload is moved into the wrapper at the
  // end.
  payload->trackingData = New<model::IAPPurchaseDataPayloadTrackingData>(payload->Root());
  payload->trackingData->rewardSource = source;
  payload->trackingData->analyticsIAPProductId = product;
  if (expiryTime) payload->trackingData->set_analyticsIAPBundleEndTime(*expiryTime);
  purchase = ShopPurchaseDataWrapper::Create(product, price, std::move(payload));
}

bool ShopOffer::IsPurchaseInProgress() const {
  return StorePurchase() && purchases->IsTrackingPurchase(StorePurchase()->id);
}

// Compares the serialized bytes of two copies without tracking data. So a different source or end
// time does not matter, but any other serialized difference does. Without a stored payload the
// answer is false.
bool ShopOffer::Sells(const model::BasePurchaseDataPayload& payload) const {
  auto contentOf = [](const model::BasePurchaseDataPayload& whole) {
    auto content = DeepCopy(whole);
    content->trackingData = nullptr;
    return ToBytes(*content);
  };
  return purchase.Payload() && contentOf(*purchase.Payload()) == contentOf(payload);
}

Ptr<model::BaseRewardCollectionTO> MakePurchaseRewards(
    DrovikRoot& root, const RewardTemplates& rewards, RewardSource source) {
  auto collection = New<model::BaseRewardCollectionTO>(root);
  for (const Ptr<config::BaseRewardTemplate>& reward : rewards) {
    auto entry = RewardRecords::ForTemplate(root, *reward);
    entry->Source = source;
    collection->Rewards.Add(entry);
  }
  return collection;
}

}  // namespace lumaro::logic
