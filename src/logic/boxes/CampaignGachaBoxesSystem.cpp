#include "logic/boxes/CampaignGachaBoxesSystem.h"

#include "logic/boxes/BoxSteps.h"
#include "logic/boxes/GachaBoxSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorTime.h"
#include "logic/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro::logic {

static constexpr const char* kCampaignBoxesChannel = "CampaignGachaBoxes";

const config::CampaignGachaBoxesSettings& CampaignGachaBoxesSystem::Settings() const {
  if (!gameConfig->CampaignGachaBoxesSettings)
    throw InvalidOperationError("The content has no settings for record boxes");
  return *gameConfig->CampaignGachaBoxesSettings;
}
DateTime CampaignGachaBoxesSystem::Now() const { return time->ExecutionTimestamp(); }

// ---- Filling

CampaignGachaBoxesSystem::CanContributeState CampaignGachaBoxesSystem::CanContributeToSlotsState() const {
  bool isRoom = AnyOf(GetActiveSlots(), [](const SlotTO& slot) { return slot.currentAmount < slot.requiredAmount; });
  if (!isRoom) return CanContributeState::CantContributeSlotsFull;  // also without any slot
  return slots->HasNextGachaBoxForSlots()
             ? CanContributeState::CanContribute
             : CanContributeState::CantContributeNoMoreSongs;
}

// Coins finish a started slot before they begin an empty one.
CampaignGachaBoxesSystem::SlotTO* CampaignGachaBoxesSystem::GetNextActiveSlot() const {
  SlotTO* fullest = nullptr;
  for (SlotTO& slot : GetActiveSlots())
    // tie: the earlier slot
    if (slot.currentAmount < slot.requiredAmount && (!fullest || slot.currentAmount > fullest->currentAmount))
      fullest = &slot;
  return fullest;
}

config::CurrencyDefinition* CampaignGachaBoxesSystem::CurrencyForCampaignGachaBoxes() const {
  return gameConfig->CommonCurrencies->SoftCurrency();
}

// What finds no slot is lost for the boxes; the balance has it all the same.
void CampaignGachaBoxesSystem::Cmd_AddCurrency(
    config::CurrencyDefinition& currency, int amount, Transaction* transaction, TransactionStep* parentStep,
    model::RewardSource rewardSource) {
  if (!IsCurrencyForCampaignGachaBoxes(&currency)) return;
  if (!slots->HasNextGachaBoxForSlots()) slots->Cmd_RefreshNextGachaBox();
  if (!CanContributeToSlots()) return;
  if (amount < 1)
    return Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::CampaignBox_NothingToGive,
                           "Trying to give 0 or less to Campaign Gacha Boxes -", currency.id, ", amount =", amount);
  slots->Cmd_SetRequiredForAnyEmptySlots();
  for (std::size_t rounds = GetActiveSlots().size(); rounds > 0 && amount > 0 && CanContributeToSlots(); --rounds) {
    SlotTO* slot = GetNextActiveSlot();
    if (!slot) return;
    int before = slot->currentAmount, gained = std::min(slot->requiredAmount - before, amount);
    if (transaction && slot->template_())
      transaction->AddStep(
          New<CampaignGachaBoxSlotTransactionStep>(*slot->template_(), gained, before), parentStep, rewardSource);
    slots->Cmd_AddProgressToSlot(*slot, gained);
    amount -= gained;
  }
}

// ---- One slot

int CampaignGachaBoxesSystem::GetCurrentAmount(const Slot& slot) const {
  const SlotTO* mine = slots->GetSlotTO(&slot);
  return mine ? mine->currentAmount : -1;
}
int CampaignGachaBoxesSystem::GetAmountRequired(const Slot& slot) const {
  const SlotTO* mine = slots->GetSlotTO(&slot);
  return mine ? mine->requiredAmount : -1;
}
bool CampaignGachaBoxesSystem::IsAmountFull(const Slot& slot) const {
  const SlotTO* mine = slots->GetSlotTO(&slot);
  return mine && mine->currentAmount == mine->requiredAmount;
}
model::GachaBoxTO* CampaignGachaBoxesSystem::GetGachaBox(const Slot& slot) const {
  const SlotTO* mine = slots->GetSlotTO(&slot);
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

int CampaignGachaBoxesSystem::GetNumBeatmapsFromPopulateOnOpenBoxes(const Slot* slotToIgnore) const {
  int count = 0;
  for (const SlotTO& slot : GetActiveSlots()) {
    const config::GachaBoxTemplate* box = slot.gachaBox ? slot.gachaBox->box() : nullptr;
    bool isIgnored = slotToIgnore && slotToIgnore->id == slot.template_id;
    if (!isIgnored && BoxTests::IsFilledWhenOpened(box) && box->BeatmapPicker) count += box->BeatmapPicker->PullCount;
  }
  return count;
}

// ---- Keeping the boxes good

void CampaignGachaBoxesSystem::OnSessionStarted() {
  if (!gameConfig->CampaignGachaBoxesSettings) return;
  for (Slot* slot : Settings().slots())
    if (slot) slots->AddSlotTO(*slot);
  slots->Cmd_CheckNextGachaBoxIsValid();
  slots->Cmd_SetRequiredForAnyEmptySlots();
}

// Kinds of boxes leave the game, too.
void CampaignGachaBoxesSystem::Cmd_SanitiseGachaBoxesIfNecessary() {
  auto isUnknown = [](const Ptr<model::GachaBoxTO>& box) { return box && !box->box(); };
  if (isUnknown(slots->Data().nextGachaBoxForSlot)) slots->Data().nextGachaBoxForSlot = nullptr;
  bool isAnyReset = false;
  for (SlotTO& slot : GetActiveSlots()) {
    if (!isUnknown(slot.gachaBox)) continue;
    slots->Cmd_ResetSlot(slot);
    isAnyReset = true;
  }
  if (isAnyReset) slots->Cmd_SetRequiredForAnyEmptySlots();
  if (IsAutoQueueEnabled())
    for (const SlotTO& slot : GetActiveSlots())
      if (slot.currentAmount >= slot.requiredAmount && !slot.countingDown) Cmd_BeginQueuedCountdown(slot);
  Cmd_EnsureGachaBoxesAreValid();
}

// A box that is filled when it is opened may wait for the songs of the next venue, but not beyond the campaign's last.
// One that is filled already is being opened just now.
static bool IsEmptyForGood(GachaBoxSystem& gachaBoxes, const model::CampaignGachaBoxSlotTO& slot) {
  if (!slot.gachaBox || BoxTests::IsRewardsPopulated(slot.gachaBox.get())) return false;
  return gachaBoxes.GetNumCampaignSongsLeft() == 0 && !gachaBoxes.HasSongToGiveFrom(*slot.gachaBox, slot.template_());
}

void CampaignGachaBoxesSystem::Cmd_EnsureGachaBoxesAreValid() {
  bool hasChanged = false;
  for (SlotTO& slot : GetActiveSlots()) {
    if (!slot.gachaBox) continue;
    std::uint32_t before = slot.gachaBox->box_id;
    slot.gachaBox = slots->Cmd_CheckAndRegenerateGachaBox(slot.gachaBox, /*checkingNextGachaBox=*/false);
    if (IsEmptyForGood(*gachaBoxes, slot)) slot.gachaBox = gachaBoxes->CalculateNextCampaignGachaBox();
    if (!SlotHasGachaBox(slot) || IsEmptyForGood(*gachaBoxes, slot)) slots->Cmd_ResetSlot(slot);
    hasChanged |= !slot.gachaBox || slot.gachaBox->box_id != before;
  }
  slots->Cmd_CheckNextGachaBoxIsValid();
  if (TooManyBoxesInSlots()) {
    RemoveBoxesToMatchSongsLeftInCampaign();
    hasChanged = true;
  }
  if (hasChanged) events->Dispatch(RefreshCampaignGachaBoxVisuals{});
}

bool CampaignGachaBoxesSystem::TooManyBoxesInSlots() const {
  if (GetNumSlotsWithGachaBoxes() == 0 || CanContributeToSlots() || gachaBoxes->HaveEnoughSongsLeftInCampaign())
    return false;
  return GetNumSlotsWithGachaBoxes() > gachaBoxes->GetNumCampaignSongsLeft();
}

// The campaign runs out of songs. What the player would have had to wait for longest goes first.
void CampaignGachaBoxesSystem::RemoveBoxesToMatchSongsLeftInCampaign() {
  std::vector<SlotTO*> full;
  for (SlotTO& slot : GetActiveSlots())
    if (SlotHasGachaBox(slot)) full.push_back(&slot);
  auto wait = [&](const SlotTO* slot) {
    bool isOver = slot->countingDown && Now() >= slot->countingDownEndTime(), isRunning = slot->countingDown && !isOver;
    return std::int64_t(slot->template_id) + (isRunning ? 10 : 20) + (isOver ? 100 : 200);
  };
  SortStable(full, [&](const SlotTO* a, const SlotTO* b) { return wait(b) <=> wait(a); });
  std::size_t surplus = full.size() - std::size_t(gachaBoxes->GetNumCampaignSongsLeft());
  for (std::size_t i = 0; i < surplus; ++i) slots->Cmd_ResetSlot(*full[i]);
  if (TooManyBoxesInSlots())
    Logger::ErrorCh(
        kCampaignBoxesChannel, ErrorCodes::CampaignBox_CouldNotMatchSongsLeft,
        "We detected that there were too many gacha boxes for the amount of songs left in the campaign. "
        "We didn't succeed in our efforts though.");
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
