#include "logic/boxes/CampaignGachaBoxesSystem.h"

#include "core/objects/NotWritten.h"
#include "logic/utilities/Queries.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro::logic {

CampaignGachaBoxesSystem::CanContributeState CampaignGachaBoxesSystem::CanContributeToSlotsState() const {
  bool isRoom = AnyOf(data->slots, [](const auto& slot) { return slot.currentAmount < slot.requiredAmount; });
  if (!isRoom) return CanContributeState::CantContributeSlotsFull;  // also without any slot
  return data->nextGachaBoxForSlot ? CanContributeState::CanContribute : CanContributeState::CantContributeNoMoreSongs;
}

model::CampaignGachaBoxSlotTO* CampaignGachaBoxesSystem::GetSlotTO(const config::CampaignGachaBoxSlotTemplate& slot) const {
  for (auto& mine : data->slots)
    if (mine.template_id == slot.id) return &mine;
  return nullptr;
}

int CampaignGachaBoxesSystem::GetCurrentAmount(const config::CampaignGachaBoxSlotTemplate& slot) const {
  const auto* mine = GetSlotTO(slot);
  return mine ? mine->currentAmount : -1;
}
int CampaignGachaBoxesSystem::GetAmountRequired(const config::CampaignGachaBoxSlotTemplate& slot) const {
  const auto* mine = GetSlotTO(slot);
  return mine ? mine->requiredAmount : -1;
}
bool CampaignGachaBoxesSystem::IsAmountFull(const config::CampaignGachaBoxSlotTemplate& slot) const {
  const auto* mine = GetSlotTO(slot);
  return mine && mine->currentAmount == mine->requiredAmount;
}
model::GachaBoxTO* CampaignGachaBoxesSystem::GetGachaBox(const config::CampaignGachaBoxSlotTemplate& slot) const {
  const auto* mine = GetSlotTO(slot);
  return mine ? mine->gachaBox.get() : nullptr;
}
int CampaignGachaBoxesSystem::GetNumSlotsWithGachaBoxes() const { return CountIf(data->slots, SlotHasGachaBox); }

config::CurrencyDefinition* CampaignGachaBoxesSystem::CurrencyForCampaignGachaBoxes() const { return gameConfig->CommonCurrencies->SoftCurrency(); }

void CampaignGachaBoxesSystem::Cmd_AddCurrency(config::CurrencyDefinition&, int, Transaction&, TransactionStep*, model::RewardSource) {
  if (CanContributeToSlots()) NotWritten("CampaignGachaBoxesSystem::Cmd_AddCurrency");
}

}  // namespace lumaro::logic
