#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"

#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorTime.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/Replacements.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro::logic {

const config::CampaignGachaBoxesSettings& CampaignGachaBoxesSystem::Settings() const {
  if (!gameConfig->CampaignGachaBoxesSettings)
    throw InvalidOperationError("The content has no settings for record boxes");
  return *gameConfig->CampaignGachaBoxesSettings;
}
DateTime CampaignGachaBoxesSystem::Now() const { return time->ExecutionTimestamp(); }

CampaignGachaBoxesSystem::SlotTO* CampaignGachaBoxesSystem::FindSlot(const Slot& slot, const char* errorText) const {
  SlotTO* mine = slots->GetSlotTO(&slot);
  if (!mine) Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::NullObject, errorText, slot.id);
  return mine;
}

// ---- Filling

CampaignGachaBoxesSystem::CanContributeState CampaignGachaBoxesSystem::CanContributeToSlotsState() const {
  bool isRoom = AnyOf(GetActiveSlots(), [](const SlotTO& slot) { return slot.currentAmount < slot.requiredAmount; });
  if (!isRoom) return CanContributeState::CantContributeSlotsFull;  // also if the player has no slots
  return slots->HasNextGachaBoxForSlots()
             ? CanContributeState::CanContribute
             : CanContributeState::CantContributeNoMoreSongs;
}

// Coins fill a started slot before an empty one.
CampaignGachaBoxesSystem::SlotTO* CampaignGachaBoxesSystem::GetNextActiveSlot() const {
  SlotTO* fullest = nullptr;
  for (SlotTO& slot : GetActiveSlots())
    // With equal amounts, the earlier slot counts.
    if (slot.currentAmount < slot.requiredAmount && (!fullest || slot.currentAmount > fullest->currentAmount))
      fullest = &slot;
  return fullest;
}

config::CurrencyDefinition* CampaignGachaBoxesSystem::CurrencyForCampaignGachaBoxes() const {
  return gameConfig->CommonCurrencies->SoftCurrency();
}

// If no slot is free, the coins fill no box. The reward system adds them to the balance in any case.
void CampaignGachaBoxesSystem::Cmd_AddCurrency(
    config::CurrencyDefinition* currency, int amount, Transaction* transaction, TransactionStep* parentStep,
    model::RewardSource rewardSource) {
  if (!currency)
    return Logger::ErrorCh(
        kCampaignBoxesChannel, ErrorCodes::NullRef, "Trying to add null currency to the Campaign Gacha Boxes");
  if (!IsCurrencyForCampaignGachaBoxes(currency))
    return Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::CampaignBox_InvalidCurrency,
                           "Trying to add invalid currency to the Campaign Gacha Boxes - ", currency->id);
  Logger::LogCh(kCampaignBoxesChannel, "Adding currency to boxes:", currency->idLabel, amount, EnumName(rewardSource),
                CanContributeToSlots());
  if (!slots->HasNextGachaBoxForSlots()) slots->Cmd_RefreshNextGachaBox();
  if (!CanContributeToSlots())
    return Logger::LogCh(kCampaignBoxesChannel, "Not adding because canContribute is false.");
  if (amount < 1)
    return Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::CampaignBox_NothingToGive,
                           "Trying to give 0 or less to Campaign Gacha Boxes - ", currency->id, ", amount =", amount);

  slots->Cmd_SetRequiredForAnyEmptySlots();
  for (std::size_t round = 0; round < GetActiveSlots().size(); ++round) {
    SlotTO* slot = GetNextActiveSlot();
    if (!slot) return;
    const int before = slot->currentAmount;
    const int gained = std::min(slot->requiredAmount - before, amount);
    if (gained == 0)
      Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::CampaignBox_NothingToAdd,
                      "Trying to give a transaction amount of 0 currency.");
    Logger::LogCh(kCampaignBoxesChannel, "Adding to slot:", slot->template_id, ", before:", before,
                  ", required:", slot->requiredAmount);
    Logger::LogCh(kCampaignBoxesChannel, "Adding to slot:", slot->template_id, ", going to give:", gained,
                  ", left to give:", amount);
    if (transaction && slot->template_())
      transaction->AddStep(
          New<CampaignGachaBoxSlotTransactionStep>(*slot->template_(), gained, before), parentStep, rewardSource);
    slots->Cmd_AddProgressToSlot(*slot, gained);
    amount -= gained;
    if (amount < 1) return Logger::LogCh(kCampaignBoxesChannel, "No more left to give. Finishing.");
    if (!CanContributeToSlots())
      return Logger::LogCh(kCampaignBoxesChannel, "Cannot contribute to slots anymore. Finishing.");
  }
}

// ---- One slot

int CampaignGachaBoxesSystem::GetCurrentAmount(const Slot& slot) const {
  const SlotTO* mine = FindSlot(slot, "GetCurrentAmount, Couldn't find slot for template id:");
  return mine ? mine->currentAmount : -1;
}
int CampaignGachaBoxesSystem::GetAmountRequired(const Slot& slot) const {
  const SlotTO* mine = FindSlot(slot, "GetAmountRequired, Couldn't find slot for template id:");
  return mine ? mine->requiredAmount : -1;
}
bool CampaignGachaBoxesSystem::IsAmountFull(const Slot& slot) const {
  const SlotTO* mine = FindSlot(slot, "IsAmountFull, Couldn't find slot for template id:");
  return mine && mine->currentAmount == mine->requiredAmount;
}
model::GachaBoxTO* CampaignGachaBoxesSystem::GetGachaBox(const Slot& slot) const {
  const SlotTO* mine = FindSlot(slot, "GetGachaBox, Couldn't find slot for template id:");
  return mine ? mine->gachaBox.get() : nullptr;
}

int CampaignGachaBoxesSystem::GetLastSeenAmount(const Slot& slot) {
  for (auto* step : transactions->GetUnseenSteps<CampaignGachaBoxSlotTransactionStep>())
    if (step->StepTO->slot_id == slot.id) return step->AmountBefore();
  return GetCurrentAmount(slot);
}
bool CampaignGachaBoxesSystem::HasUnseenTransactions(const Slot& slot) {
  return AnyOf(transactions->GetSteps<CampaignGachaBoxSlotTransactionStep>(), [&](auto* step) {
    return step->StepTO->slot_id == slot.id;
  });
}

int CampaignGachaBoxesSystem::GetNumSlotsWithGachaBoxes() const { return CountIf(GetActiveSlots(), SlotHasGachaBox); }

// ---- Songs in boxes

static CampaignGachaBoxesSystem::Beatmaps SongsIn(const List<model::CampaignGachaBoxSlotTO>& slots, auto isWanted) {
  CampaignGachaBoxesSystem::Beatmaps songs;
  for (const auto& slot : slots)
    if (isWanted(slot) && slot.gachaBox && slot.gachaBox->beatmapSelection)
      for (BeatmapTemplate* beatmap : slot.gachaBox->beatmapSelection->beatmaps())
        if (beatmap) songs.push_back(beatmap);
  return songs;
}
CampaignGachaBoxesSystem::Beatmaps CampaignGachaBoxesSystem::GetBeatmapsFromActiveSlots() const {
  return SongsIn(GetActiveSlots(), [](auto&) { return true; });
}
CampaignGachaBoxesSystem::Beatmaps CampaignGachaBoxesSystem::GetBeatmapsFromCountingDownSlots() const {
  return SongsIn(GetActiveSlots(), [](auto& slot) { return slot.countingDown; });
}

int CampaignGachaBoxesSystem::GetNumBeatmapsFromPopulateOnOpenBoxes() const {
  int count = 0;
  for (const SlotTO& slot : GetActiveSlots()) {
    const config::GachaBoxTemplate* box = slot.gachaBox ? slot.gachaBox->box() : nullptr;
    if (BoxTests::IsFilledWhenOpened(box) && box->BeatmapPicker) count += box->BeatmapPicker->PullCount;
  }
  return count;
}

// ---- Repairing boxes

// An author can remove a slot, or give it another id. A new slot takes over the coins and the box of such a slot.
void CampaignGachaBoxesSystem::OnSessionStarted() {
  if (!gameConfig->CampaignGachaBoxesSettings) return;
  std::vector<Ptr<SlotTO>> removed;
  for (SlotTO& slot : GetActiveSlots())
    if (!Contains(Settings().slots_id, slot.template_id)) removed.push_back(&slot);
  for (const Slot* slot : Settings().slots()) {
    if (slots->GetSlotTO(slot)) continue;
    Logger::LogCh(kCampaignBoxesChannel, "Creating new slot for template:", slot->idLabel);
    if (removed.empty()) slots->AddSlotTO(slot);
    else removed.front()->template_id = slot->id;
    if (!removed.empty()) removed.erase(removed.begin());
  }
  for (const Ptr<SlotTO>& slot : removed) RemoveSlot(*slot);
  slots->Cmd_CheckNextGachaBoxIsValid();
  slots->Cmd_SetRequiredForAnyEmptySlots();
  Cmd_QueueFullSlots();
}

// A slot whose row is gone has to wait until another row replaces it.
void CampaignGachaBoxesSystem::Cmd_QueueFullSlots() {
  if (!IsAutoQueueEnabled()) return;
  for (const SlotTO& slot : GetActiveSlots())
    if (slot.template_() && slot.currentAmount >= slot.requiredAmount && !slot.countingDown)
      Cmd_BeginQueuedCountdown(slot);
}

void CampaignGachaBoxesSystem::GiveReplacementForBox() {
  Cmd_GiveReplacements(*rewardSystem, RewardSource::CampaignGachaBox, /*count=*/1);
}

// The player gets something else for a box, and the coins go to the other slots.
void CampaignGachaBoxesSystem::RemoveSlot(const SlotTO& slot) {
  slots->Data().slots.Remove(slot);
  if (slot.gachaBox) return GiveReplacementForBox();
  if (slot.currentAmount > 0)
    Cmd_AddCurrency(CurrencyForCampaignGachaBoxes(), slot.currentAmount, nullptr, nullptr, RewardSource::Unknown);
}

// A kind of box may have been removed from the game.
void CampaignGachaBoxesSystem::Cmd_SanitiseGachaBoxesIfNecessary() {
  auto isUnknown = [](const Ptr<model::GachaBoxTO>& box) { return box && !box->box(); };
  if (isUnknown(slots->Data().nextGachaBoxForSlot)) slots->Data().nextGachaBoxForSlot = nullptr;
  for (SlotTO& slot : GetActiveSlots()) {
    if (!isUnknown(slot.gachaBox)) continue;
    slot.gachaBox = gachaBoxes->CalculateNextCampaignGachaBox();
    if (slot.gachaBox) continue;
    slots->Cmd_ResetSlot(slot);
    GiveReplacementForBox();
  }
  slots->Cmd_SetRequiredForAnyEmptySlots();
  Cmd_QueueFullSlots();
  Cmd_EnsureGachaBoxesAreValid();
}

// The player has earned every full slot. So a box without a successor stays, and gives something else when it is
// opened.
void CampaignGachaBoxesSystem::Cmd_EnsureGachaBoxesAreValid() {
  bool hasChanged = false;
  for (SlotTO& slot : GetActiveSlots()) {
    if (!slot.gachaBox) continue;
    Ptr<model::GachaBoxTO> box = slots->Cmd_CheckAndRegenerateGachaBox(slot.gachaBox, /*checkingNextGachaBox=*/false);
    if (box && gachaBoxes->IsEmptyForGood(*box)) box = gachaBoxes->CalculateNextCampaignGachaBox();
    if (!box || box == slot.gachaBox) continue;
    hasChanged |= box->box_id != slot.gachaBox->box_id;
    slot.gachaBox = box;
  }
  slots->Cmd_CheckNextGachaBoxIsValid();
  if (hasChanged) events->Dispatch(RefreshCampaignGachaBoxVisuals{});
}

void CampaignGachaBoxesSystem::Cmd_RefreshAnyVenueBoxes() {
  bool isAny = false;
  for (SlotTO& slot : GetActiveSlots()) {
    if (!slot.gachaBox || !BoxTests::TestPicksFromCurrentVenue(slot.gachaBox->box())) continue;
    gachaBoxes->EvaluateGachaBoxBeatmaps(*slot.gachaBox);
    isAny = true;
  }
  if (isAny) Cmd_EnsureGachaBoxesAreValid();
}

}  // namespace lumaro::logic
