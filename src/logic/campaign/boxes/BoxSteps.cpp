#include "logic/campaign/boxes/BoxSteps.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

GachaBoxTransactionStep::GachaBoxTransactionStep(
    Ptr<model::GachaBoxTO> gachaBoxTO, Ptr<config::BoxOpeningVisual> visuals) {
  StepTO = New<model::GachaBoxTransactionStepTO>(gachaBoxTO->Root());
  StepTO->gachaBox = std::move(gachaBoxTO);
  StepTO->openingVisuals = std::move(visuals);
}

config::BoxOpeningVisual* GachaBoxTransactionStep::BoxOpeningVisual() const {
  if (StepTO->openingVisuals) return StepTO->openingVisuals.get();
  const config::GachaBoxVisual* usual = Box() ? Box()->boxOpeningVisualRef() : nullptr;
  return usual ? usual->OpeningVisual.get() : nullptr;
}

void GachaBoxTransactionStep::SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) {
  const config::GachaBoxTemplate* box = Box();
  if (SkipAnalytics || !box || box->idLabel == parent.Analytics_RewardSourceString) return;
  Ref<VexorAnalyticEvent> event = CreateCollectAnalyticEvent(parent);
  event->Add(AnalyticsNames::Item, box->idLabel).Add(AnalyticsNames::ItemQuantity, 1);
  analytics.Track(event);
}

GenericBoxTransactionStep::GenericBoxTransactionStep(DrovikRoot& root, Ptr<config::BoxOpeningVisual> visuals) {
  StepTO = New<model::GenericBoxTransactionStepTO>(root);
  StepTO->openingVisuals = std::move(visuals);
}

void GenericBoxTransactionStep::SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) {
  if (parent.Analytics_RewardSourceString.empty()) return;
  Ref<VexorAnalyticEvent> event = CreateCollectAnalyticEvent(parent);
  event->Add(AnalyticsNames::Item, ItemId.empty() ? parent.Analytics_IAP_ProductId : ItemId)
      .Add(AnalyticsNames::ItemQuantity, 1);
  analytics.Track(event);
}

CampaignGachaBoxSlotTransactionStep::CampaignGachaBoxSlotTransactionStep(
    const config::CampaignGachaBoxSlotTemplate& slot, int amountGained, int amountBefore) {
  StepTO = New<model::CampaignGachaBoxSlotTransactionStepTO>(slot.Root());
  StepTO->slot_id = slot.id;
  StepTO->amountGained = amountGained;
  StepTO->amountBefore = amountBefore;
}

LikeSongsToOpenWishlistTransactionStep::LikeSongsToOpenWishlistTransactionStep(Ptr<model::GachaBoxTO> gachaBoxTO) {
  StepTO = New<model::LikeSongsToOpenWishlistTransactionStepTO>(gachaBoxTO->Root());
  StepTO->gachaBox = std::move(gachaBoxTO);
}

CardsClaimedTransactionStep::CardsClaimedTransactionStep(Ptr<model::GachaBoxTO> gachaBoxTO, int optionIndex) {
  StepTO = New<model::CardsClaimedTransactionStepTO>(gachaBoxTO->Root());
  StepTO->box = std::move(gachaBoxTO);
  StepTO->optionIndex = optionIndex;
}

}  // namespace lumaro::logic
