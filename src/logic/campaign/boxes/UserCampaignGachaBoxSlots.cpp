#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"

#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/boxes/UserGachaBoxes.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/requirements/RequirementsUtils.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

UserCampaignGachaBoxSlots::SlotTO* UserCampaignGachaBoxSlots::GetSlotTO(const Slot* slot) const {
  if (slot)
    for (SlotTO& mine : data->slots)
      if (mine.template_id == slot->id) return &mine;
  return nullptr;
}

void UserCampaignGachaBoxSlots::AddSlotTO(const Slot* slot) {
  if (!slot)
    return Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::NullTemplate, "Trying to add a slot without a template.");
  if (GetSlotTO(slot))
    return Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::CampaignBox_SlotAlreadyExists,
                           "Trying to add a slot that already exists:", slot->id);
  auto added = New<SlotTO>(data->Root());
  added->template_id = slot->id;
  added->requiredAmount = GetAmountToStartCountdown();
  data->slots.Add(added);
}

int UserCampaignGachaBoxSlots::GetAmountToStartCountdown() {
  const auto* settings = gameConfig->CampaignGachaBoxesSettings.get();
  return settings ? requirementsUtils->PickLastFromRequirementValueList(settings->startCountdownAmountList) : 0;
}

void UserCampaignGachaBoxSlots::Cmd_SetRequiredForAnyEmptySlots() {
  int amount = GetAmountToStartCountdown();
  for (SlotTO& slot : data->slots) {
    if (slot.currentAmount != 0 || slot.requiredAmount == amount) continue;
    Logger::LogCh(
        kCampaignBoxesChannel, "Setting slot, id:", slot.template_id, ", with no progress to amount required:", amount);
    slot.requiredAmount = amount;
  }
}

void UserCampaignGachaBoxSlots::Cmd_ResetSlot(SlotTO& slot) {
  slot.gachaBox = nullptr;
  slot.currentAmount = 0;
  slot.countingDown = false;
  slot.countingDownStartTimeMsecs = slot.countingDownEndTimeMsecs = 0;
}

// ---- Filling a slot

void UserCampaignGachaBoxSlots::Cmd_AddProgressToSlot(SlotTO& slot, int amountToGive) {
  if (amountToGive > slot.requiredAmount - slot.currentAmount) {
    Logger::ErrorCh(
        kCampaignBoxesChannel, ErrorCodes::CampaignBox_TooMuchProgress,
        "Trying to give too much progress to a slot. Current =", slot.currentAmount, ", giving =", amountToGive,
        ", required =", slot.requiredAmount);
    amountToGive = slot.requiredAmount - slot.currentAmount;
  }
  slot.currentAmount += amountToGive;
  if (slot.currentAmount != slot.requiredAmount) return;

  if (!HasNextGachaBoxForSlots()) {
    Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::CampaignBox_NoNextBox, "There was no next box precalculated.");
    Cmd_CheckNextGachaBoxIsValid();
  }
  HandOverNextBox(slot);
  Cmd_SetRequiredForAnyEmptySlots();  // the price can depend on how many boxes the player has had
  Cmd_RefreshNextGachaBox();
  events->Dispatch(
      CampaignGachaBoxSlotReadyToUnlockEvent{slot.template_(), slot.gachaBox ? slot.gachaBox->box() : nullptr});
  const auto idOf = [](const Ptr<BoxTO>& box) { return box ? box->box_id : 0; };
  Logger::LogCh(
      kCampaignBoxesChannel, "Reached amount required for slot:", slot.template_id, ", amount:", slot.currentAmount,
      ", assigning gachaBox:", idOf(slot.gachaBox), ", nextBox:", idOf(data->nextGachaBoxForSlot));
  if (campaignGachaBoxes->IsAutoQueueEnabled()) campaignGachaBoxes->Cmd_BeginQueuedCountdown(slot);
}

void UserCampaignGachaBoxSlots::HandOverNextBox(SlotTO& slot) {
  slot.gachaBox = data->nextGachaBoxForSlot;
  if (!slot.gachaBox) return;
  history->AddOpenedGachaBox(*slot.gachaBox);
  ++data->numBoxesAllocated;
  data->numWishlistBoxesAllocated += BoxTests::TestIsWishlistBox(slot.gachaBox.get());
  data->numVenueBoxesOpenedSinceNewVenueUnlock += BoxTests::TestPicksFromCurrentVenue(slot.gachaBox->box());
  cases->ClearCaches();
}

void UserCampaignGachaBoxSlots::Cmd_SetNextGachaBox(Ptr<BoxTO> next) {
  bool hadOne = HasNextGachaBoxForSlots();
  data->nextGachaBoxForSlot = std::move(next);
  if (hadOne != HasNextGachaBoxForSlots()) events->Dispatch(RefreshCampaignGachaBoxVisuals{});
}

void UserCampaignGachaBoxSlots::Cmd_RefreshNextGachaBox() {
  Cmd_SetNextGachaBox(gachaBoxes->CalculateNextCampaignGachaBox());
}

// ---- Checking whether a box can still be opened

bool UserCampaignGachaBoxSlots::GachaBoxValid(const BoxTO* box, bool checkForBeatmapsInActiveSlots) {
  if (!box || !box->box()) return false;
  if (BoxTests::IsFilledWhenOpened(box->box()) || BoxTests::IsCardRewards(box)) return true;
  if (!BoxTests::HasSongs(box) || BoxTests::LacksSongs(box)) return false;
  auto isInOtherSlot = [&](BeatmapTemplate* beatmap) {
    return AnyOf(data->slots, [&](const SlotTO& slot) {
      return slot.gachaBox && slot.gachaBox.get() != box && slot.gachaBox->beatmapSelection &&
             Contains(slot.gachaBox->beatmapSelection->beatmaps_id, beatmap->id);
    });
  };
  return !AnyOf(box->beatmapSelection->beatmaps(), [&](BeatmapTemplate* beatmap) {
    return !campaignSongs->IsUserPlayable(beatmap) || userBeatmaps->IsOwned(beatmap) ||
           purchases->IsTrackingBeatmap(beatmap) || (checkForBeatmapsInActiveSlots && isInOtherSlot(beatmap));
  });
}

// The next box chooses its songs when it is opened. At that time there must be songs left.
bool UserCampaignGachaBoxSlots::IsOutOfSongs(const BoxTO& next) {
  const config::GachaBoxTemplate* box = next.box();
  if (!BoxTests::IsFilledWhenOpened(box)) return false;
  if (gachaBoxes->IsEmptyForGood(next)) return true;
  if (box->BeatmapPicker && !gachaBoxes->HaveEnoughSongsLeftInCampaign()) return true;
  return featureFlags->NextCampaignGachaBoxContributeBugfix() && BoxTests::TestIsCardBox(box) &&
         !cardBoxes->CalculateCanDropAnyCard(*box);
}

Ptr<model::GachaBoxTO> UserCampaignGachaBoxSlots::Cmd_CheckAndRegenerateGachaBox(
    Ptr<BoxTO> box, bool checkingNextGachaBox) {
  if (!box || (checkingNextGachaBox && IsOutOfSongs(*box))) return gachaBoxes->CalculateNextCampaignGachaBox();
  if (GachaBoxValid(box.get(), checkingNextGachaBox)) return box;
  if (box->box() && box->box()->BeatmapPicker) {
    if (box->beatmapSelection) picker->ReEvaluate(*box->beatmapSelection, *box->box()->BeatmapPicker);
    else gachaBoxes->EvaluateGachaBoxBeatmaps(*box);  // this kind held cards when the player got the box
    if (GachaBoxValid(box.get(), checkingNextGachaBox)) return box;
  }
  return gachaBoxes->CalculateNextCampaignGachaBox();
}

}  // namespace lumaro::logic
