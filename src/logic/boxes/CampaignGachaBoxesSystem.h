#pragma once
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

class Transaction;
class TransactionStep;
class UserTransactions;

// The slots that fill with coins until a record box is ready. Read only, so far: a game without slots has no boxes.
class CampaignGachaBoxesSystem final : public Object {
 public:
  enum class CanContributeState { CanContribute, CantContributeSlotsFull, CantContributeNoMoreSongs };

  void OnInjected() override { data = EnsureRecord(profileTO->campaignGachaBoxSlots, profileTO->Root()); }

  const List<model::CampaignGachaBoxSlotTO>& GetActiveSlots() const { return data->slots; }
  CanContributeState CanContributeToSlotsState() const;
  bool CanContributeToSlots() const { return CanContributeToSlotsState() == CanContributeState::CanContribute; }

  // Of one slot; -1 and none when the player has no such slot.
  int GetCurrentAmount(const config::CampaignGachaBoxSlotTemplate& slot) const;
  int GetAmountRequired(const config::CampaignGachaBoxSlotTemplate& slot) const;
  bool IsAmountFull(const config::CampaignGachaBoxSlotTemplate& slot) const;
  model::GachaBoxTO* GetGachaBox(const config::CampaignGachaBoxSlotTemplate& slot) const;
  static bool SlotHasGachaBox(const model::CampaignGachaBoxSlotTO& slot) { return slot.gachaBox && slot.gachaBox->box(); }
  int GetNumSlotsWithGachaBoxes() const;

  config::CurrencyDefinition* CurrencyForCampaignGachaBoxes() const;
  bool IsCurrencyForCampaignGachaBoxes(const config::CurrencyDefinition* currency) const { return currency == CurrencyForCampaignGachaBoxes(); }
  void Cmd_AddCurrency(config::CurrencyDefinition& currency, int amount, Transaction& transaction, TransactionStep* parentStep, model::RewardSource source);

 private:
  model::CampaignGachaBoxSlotTO* GetSlotTO(const config::CampaignGachaBoxSlotTemplate& slot) const;

  Inject<MyProfileTO> profileTO;
  Inject<GameConfig> gameConfig;
  Ptr<model::CampaignGachaBoxSlotsTO> data;
};

}  // namespace lumaro::logic
