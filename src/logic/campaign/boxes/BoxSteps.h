#pragma once
// The steps of a transaction for boxes and cards.
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/vantor.model/transactions.h"

namespace lumaro::logic {

class CardGachaBoxSystem;

// A step that is shown as an opening box.
class IBoxOpeningVisualsTransactionStepWrapper {
 public:
  virtual ~IBoxOpeningVisualsTransactionStepWrapper() = default;
  virtual config::BoxOpeningVisual* BoxOpeningVisual() const = 0;
  virtual logic::TransactionStep* TransactionStep() = 0;
};

// Shows another step as an opening box.
class StaticBoxOpeningVisualsTransactionStepWrapper final
    : public Object,
      public IBoxOpeningVisualsTransactionStepWrapper {
 public:
  StaticBoxOpeningVisualsTransactionStepWrapper(
      Ptr<config::BoxOpeningVisual> boxOpeningVisual, Ref<logic::TransactionStep> transactionStep)
      : visual(std::move(boxOpeningVisual)), step(std::move(transactionStep)) {}
  config::BoxOpeningVisual* BoxOpeningVisual() const override { return visual.get(); }
  logic::TransactionStep* TransactionStep() override { return step.get(); }

 private:
  Ptr<config::BoxOpeningVisual> visual;
  Ref<logic::TransactionStep> step;
};

// A box of songs or cards. The steps of its contents have it as their parent.
class GachaBoxTransactionStep final
    : public AnnouncedTransactionStep<GachaBoxTransactionStep, model::GachaBoxTransactionStepTO>,
      public IBoxOpeningVisualsTransactionStepWrapper {
 public:
  GachaBoxTransactionStep() = default;
  explicit GachaBoxTransactionStep(Ptr<model::GachaBoxTO> gachaBoxTO, Ptr<config::BoxOpeningVisual> visuals = {});

  model::GachaBoxTO* GachaBox() const { return StepTO->gachaBox.get(); }
  config::GachaBoxTemplate* Box() const { return GachaBox() ? GachaBox()->box() : nullptr; }
  bool HasCardRewards() const { return BoxTests::IsCardRewards(GachaBox()); }
  bool IsDeluxeBox() const { return BoxTests::TestIsDeluxeBox(GachaBox()); }
  config::BoxOpeningVisual* BoxOpeningVisual() const override;
  logic::TransactionStep* TransactionStep() override { return this; }

  std::string GetAnalyticsItemId() const override { return Box() ? Box()->idLabel : ""; }
  void SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) override;
  bool SkipAnalytics = false;  // it was counted before
};

// A box with any content, such as a bundle.
class GenericBoxTransactionStep final
    : public AnnouncedTransactionStep<GenericBoxTransactionStep, model::GenericBoxTransactionStepTO>,
      public IBoxOpeningVisualsTransactionStepWrapper {
 public:
  GenericBoxTransactionStep() = default;
  GenericBoxTransactionStep(DrovikRoot& root, Ptr<config::BoxOpeningVisual> visuals);

  config::BoxOpeningVisual* BoxOpeningVisual() const override { return StepTO->openingVisuals.get(); }
  logic::TransactionStep* TransactionStep() override { return this; }
  void SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) override;
  std::string ItemId;  // for analytics; if empty, the store's product is used
};

// Several boxes that are opened together.
class GachaBoxCollectionTransactionStep final
    : public AnnouncedTransactionStep<GachaBoxCollectionTransactionStep, model::GachaBoxCollectionTransactionStepTO> {
 public:
  GachaBoxCollectionTransactionStep() = default;
  explicit GachaBoxCollectionTransactionStep(DrovikRoot& root) {
    StepTO = New<model::GachaBoxCollectionTransactionStepTO>(root);
  }
};

// Coins that were added to a slot.
class CampaignGachaBoxSlotTransactionStep final
    : public TransactionStepWithTO<model::CampaignGachaBoxSlotTransactionStepTO> {
 public:
  CampaignGachaBoxSlotTransactionStep() = default;
  CampaignGachaBoxSlotTransactionStep(const config::CampaignGachaBoxSlotTemplate& slot, int amountGained,
                                      int amountBefore);

  config::CampaignGachaBoxSlotTemplate* SlotTemplate() const { return StepTO->slot(); }
  int AmountBefore() const { return StepTO->amountBefore; }
  int AmountGained() const { return StepTO->amountGained; }
  int AmountAfter() const { return AmountBefore() + AmountGained(); }
};

// A wish-list box that waits until the player has liked enough songs.
class LikeSongsToOpenWishlistTransactionStep final
    : public AnnouncedTransactionStep<LikeSongsToOpenWishlistTransactionStep,
                                      model::LikeSongsToOpenWishlistTransactionStepTO> {
 public:
  LikeSongsToOpenWishlistTransactionStep() = default;
  explicit LikeSongsToOpenWishlistTransactionStep(Ptr<model::GachaBoxTO> gachaBoxTO);
  model::GachaBoxTO* GachaBox() const { return StepTO->gachaBox.get(); }
};

// Cards that were added to their cases, and the number of cards before.
class CardsClaimedTransactionStep final : public TransactionStepWithTO<model::CardsClaimedTransactionStepTO> {
 public:
  CardsClaimedTransactionStep() = default;
  CardsClaimedTransactionStep(Ptr<model::GachaBoxTO> gachaBoxTO, int optionIndex);

  model::GachaBoxTO* GachaBox() const { return StepTO->box.get(); }
  const List<model::CardAndCountTO>& CardsBefore() const { return StepTO->cardsBefore; }
  const List<model::CardAndCountTO>& RequiredCardsBefore() const { return StepTO->requiredCardsBefore; }
  model::CardAndCountTO* ChosenOption() const {
    return BoxTests::GetCardAndCountAtIndex(GachaBox(), StepTO->optionIndex);
  }
  std::string Analytics_RewardSourceString;
};

}  // namespace lumaro::logic
