// The second half of the record boxes: the countdown of a full slot, and opening its box.
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/ProgressSteps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/CurrencyConversions.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/songconfig.h"

namespace lumaro::logic {

using System = CampaignGachaBoxesSystem;

// ---- The countdown

SlotStatus System::GetSlotStatus(const Slot& slot, DateTime timeNow) const {
  const SlotTO* mine = FindSlot(slot, "CanBeClaimed, Couldn't find slot for template id:");
  if (!mine) return SlotStatus::SlotTemplateIdNotFound;
  if (!mine->countingDown) return SlotStatus::SlotNotCountingDown;
  return timeNow < mine->countingDownEndTime() ? SlotStatus::SlotCountdownNotFinished : SlotStatus::Claimable;
}

static bool IsRunning(const System::SlotTO& slot, DateTime timeNow) {
  return slot.countingDown && timeNow < slot.countingDownEndTime();
}

bool System::IsCountingDown(const Slot& slot, DateTime timeNow) const {
  const SlotTO* mine = FindSlot(slot, "IsCountingDown, Couldn't find slot for template id:");
  return mine && IsRunning(*mine, timeNow);
}
bool System::AnyActiveSlotCountingDown(DateTime timeNow) const {
  return AnyOf(GetActiveSlots(), [&](const SlotTO& slot) { return IsRunning(slot, timeNow); });
}
bool System::IsWaiting(const Slot& slot) const {
  const SlotTO* mine = FindSlot(slot, "CanCountdownBegin, Couldn't find slot for template id:");
  return mine && !mine->countingDown && mine->currentAmount == mine->requiredAmount;
}

bool System::IsCountingDownWithSkipThresholdWindow(const Slot& slot, DateTime auditTimestamp) const {
  return IsCountingDown(slot, auditTimestamp - Settings().skipThresholdTimespan());
}

bool System::IsFirstInCountingDownQueue(const Slot& slot, DateTime auditTimestamp) const {
  if (!IsCountingDownWithSkipThresholdWindow(slot, auditTimestamp)) return false;
  DateTime end = GetCountdownEndTime(slot);
  return !AnyOf(GetActiveSlots(), [&](const SlotTO& other) {
    return other.template_id != slot.id && IsRunning(other, Now()) && other.countingDownEndTime() < end;
  });
}

DateTime System::GetCountdownStartTime(const Slot& slot) const {
  const SlotTO* mine = FindSlot(slot, "GetCountdownStartTime, Couldn't find slot for template id:");
  return mine ? mine->countingDownStartTime() : Now();
}
DateTime System::GetCountdownEndTime(const Slot& slot) const {
  const SlotTO* mine = FindSlot(slot, "GetCountdownEndTime, Couldn't find slot for template id:");
  return mine ? mine->countingDownEndTime() : Now();
}

bool System::IsAutoQueueEnabled() const {
  return gameConfig->CampaignGachaBoxesSettings &&
         requirements->IsRequirementsMet(Settings().autoQueueRequirement.get()) && featureFlags->AutoQueueEnabled();
}

bool System::Cmd_BeginCountdown(const Slot& slot, bool fromAutoQueueLogic) {
  static constexpr TimeSpan kWorthQueueing = TimeSpan::FromMilliseconds(20'000);
  SlotTO* mine = slots->GetSlotTO(&slot);
  const auto refuse = [&](int code, const char* text) {
    Logger::ErrorCh(kCampaignBoxesChannel, code, text, slot.id);
    return false;
  };
  if (!mine)
    return refuse(ErrorCodes::NullRef,
                  "Trying to begin countdown of campaign gacha box slot that doesn't exist in the profile - ");
  if (!SlotHasGachaBox(*mine))
    return refuse(
        ErrorCodes::NullRef, "Trying to begin countdown of campaign gacha box slot that doesn't have a valid BoxTO - ");
  if (mine->countingDown)
    return refuse(ErrorCodes::CampaignBox_NotReadyToCountdown,
                  "Trying to begin countdown of campaign gacha box slot that already is counting down");
  Logger::LogCh(
      kCampaignBoxesChannel, "Beginning box countdown. Slot id:", slot.id, ", gachaBox id:", mine->gachaBox->box_id);
  TimeSpan duration = mine->gachaBox->box()->CampaignBoxCountdownDuration();
  // The countdown is so short that the player can start it again with a tap.
  if (fromAutoQueueLogic && duration <= kWorthQueueing) return true;

  DateTime start = Now();
  if (IsAutoQueueEnabled())
    for (const SlotTO& other : GetActiveSlots())
      if (&other != mine && other.countingDown) start = std::max(start, other.countingDownEndTime());
  mine->countingDown = true;
  mine->set_countingDownStartTime(start);
  mine->set_countingDownEndTime(start + duration);
  return true;
}

void System::Cmd_BeginQueuedCountdown(const SlotTO& slot) {
  if (slot.template_()) Cmd_BeginCountdown(*slot.template_(), /*fromAutoQueueLogic=*/true);
  else
    Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::NullRef,
                    "Trying to begin countdown of campaign gacha box slot that is null");
  for (auto step : progress->BoxCountdownQueued) step(*container);
}

void System::Cmd_SkipTimeForOtherCampaignBoxes(const Slot& slot, TimeSpan amountToSkip) {
  for (SlotTO& other : GetActiveSlots())
    if (other.template_id != slot.id) other.set_countingDownEndTime(other.countingDownEndTime() - amountToSkip);
}

void System::Cmd_Cheat_SkipTime(DateTime timeNow, TimeSpan timespan) {
  for (SlotTO& slot : GetActiveSlots()) {
    if (!IsRunning(slot, timeNow)) continue;
    slot.set_countingDownStartTime(slot.countingDownStartTime() - timespan);
    slot.set_countingDownEndTime(slot.countingDownEndTime() - timespan);
  }
}

bool System::Cmd_SpeedUpSlotFromVideoAd(const Slot& slot, TimeSpan amountOfTimeToSkip) {
  SlotTO* mine = slots->GetSlotTO(&slot);
  if (!mine || !mine->countingDown) return false;
  const TimeSpan saved = std::min(mine->countingDownEndTime() - Now(), amountOfTimeToSkip);
  const bool othersFollow = IsAutoQueueEnabled() && saved > TimeSpan() && IsFirstInCountingDownQueue(slot, Now());
  mine->set_countingDownEndTime(mine->countingDownEndTime() - saved);
  if (othersFollow) Cmd_SkipTimeForOtherCampaignBoxes(slot, saved);
  TrackSpeedUp(*mine, saved);
  events->Dispatch(CampaignGachaBoxSlotSpedUpUsingVideoAdEvent{
      mine->template_(), mine->gachaBox ? mine->gachaBox->box() : nullptr, amountOfTimeToSkip});
  return true;
}

// ---- The price to skip the countdown

config::CurrencyDefinition* System::GetCurrencyToSkip() const { return Settings().boxOpeningSkipCurrency(); }

int System::GetSkipCost(const config::GachaBoxTemplate* box, TimeSpan timeLeft) const {
  bool hasOwnPrices = box && !box->openingSkipCostsOverride.empty();
  return std::max(1, CurrencyConversions::ConvertFromTimeSpan(
                         hasOwnPrices ? box->openingSkipCostsOverride : Settings().boxOpeningSkipCosts, timeLeft));
}

System::AmountToSkipResult System::GetAmountToSkip(const Slot& slot, DateTime timeNow) const {
  const SlotTO* mine = FindSlot(slot, "GetAmountToSkip, Couldn't find slot for template id:");
  if (!mine) return {AmountToSkipStatus::FailedNullSlot};
  if (!mine->countingDown) return {AmountToSkipStatus::FailedNotCountingDown};
  TimeSpan left = mine->countingDownEndTime() - timeNow;
  if (left <= TimeSpan()) return {AmountToSkipStatus::FailedCountdownFinished};
  return {AmountToSkipStatus::Success, GetSkipCost(mine->gachaBox ? mine->gachaBox->box() : nullptr, left),
          GetCurrencyToSkip(), left};
}

System::AmountToSkipResult System::GetAmountToForceOpen(const Slot& slot) const {
  const SlotTO* mine = FindSlot(slot, "GetAmountToSkip, Couldn't find slot for template id:");
  if (!mine || !SlotHasGachaBox(*mine)) return {AmountToSkipStatus::FailedNullSlot};
  if (mine->countingDown)
    return {IsRunning(*mine, Now()) ? AmountToSkipStatus::FailedIsCountingDown
                                    : AmountToSkipStatus::FailedCountdownFinished};
  TimeSpan whole = mine->gachaBox->box()->CampaignBoxCountdownDuration();
  return {AmountToSkipStatus::Success, GetSkipCost(mine->gachaBox->box(), whole), GetCurrencyToSkip(), whole};
}

bool System::CanAffordSkip(const Slot& slot, DateTime timeNow) const {
  AmountToSkipResult price = GetAmountToSkip(slot, timeNow);
  return price.IsSuccess() && currencies->CanAfford(price.Currency, price.Amount);
}

TimeSpan System::GetHardGatePassTimeForUnlockingTime(TimeSpan skipped) const {
  if (!featureFlags->HardGatePassFromChestSkipping() || !featureFlags->HardGateEnabled() || skipped <= TimeSpan())
    return {};
  const config::DurationAndDuration* best = nullptr;
  for (const auto& step : Settings().hardGatePassRewardByChestDurations)
    if (step.min() <= skipped && (!best || step.min() > best->min())) best = &step;
  return best ? best->duration() : TimeSpan();
}

// ---- Opening

VexorResult System::ClaimResult::CreateVexorResult() const {
  switch (Status) {
    case ClaimStatus::Success: return VexorResult::CreateSuccess();
    case ClaimStatus::NullRef:
      return VexorResult::CreateFail(ErrorCodes::NullObject, "Trying to claim a box but there was a null somewhere.");
    case ClaimStatus::NoBeatmaps:
      return VexorResult::CreateFail(ErrorCodes::NullObject, "Trying to claim a box but there was no beatmaps in it.");
    case ClaimStatus::NotEnoughLikedSongs:
      return VexorResult::CreateFail(
          ErrorCodes::NotEnoughLikedSongs,
          "Trying to claim a wishlist box but user doesn't have enough liked beatmaps.");
    case ClaimStatus::SongLegalStatus: break;
  }
  return VexorResult::CreateFail(
      ErrorCodes::SongLegalStateDisabled,
      Concat("Trying to open a gacha box with a song reward that is removed:",
             ErrorString.empty() ? "{null}" : ErrorString));
}

System::ClaimResult System::CanClaimGachaBoxSlot(const Slot& slot) const {
  const SlotTO* mine = slots->GetSlotTO(&slot);
  if (!mine) {
    Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::NullRef,
                    "Trying to reset a campaign gacha box slot that doesn't exist - ", slot.id);
    return {ClaimStatus::NullRef};
  }
  if (!SlotHasGachaBox(*mine)) {
    Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::NullRef, "Trying to claim a null gacha box");
    return {ClaimStatus::NullRef};
  }
  const model::GachaBoxTO& box = *mine->gachaBox;
  if (HasWishlistBoxWithoutEnoughLikes(slot)) {
    Logger::ErrorCh(kCampaignBoxesChannel, ErrorCodes::NotEnoughLikedSongs, "Not enough liked beatmaps to open box - ",
                    box.box()->idLabel);
    return {ClaimStatus::NotEnoughLikedSongs};
  }
  if (!BoxTests::IsFilledWhenOpened(box.box()) && BoxTests::GivesSongsAtOnce(box))
    for (std::uint32_t id : box.beatmapSelection->beatmaps_id)
      if (!IsApproved(box.Root().GetDb<SongConfig>()->Beatmaps.ById(id)))
        return {ClaimStatus::SongLegalStatus, Concat(id)};
  return {ClaimStatus::Success};
}

Ptr<config::BaseRewardTemplate> System::FindReplacement(const Slot& slot) const {
  const SlotTO* mine = slots->GetSlotTO(&slot);
  if (!mine || !SlotHasGachaBox(*mine) || gachaBoxes->HasSongToGiveFrom(*mine->gachaBox)) return nullptr;
  auto reward = New<config::GachaBoxRewardTemplate>(slot.Root());
  reward->GachaBox_id = mine->gachaBox->box_id;
  if (auto otherCards = cardBoxes->TryCreateReplacementRewardTemplate(*reward)) return otherCards;
  return gachaBoxes->IsEmptyForGood(*mine->gachaBox) ? rewardSystem->TryFindSongReplacementReward() : nullptr;
}
bool System::HasContent(const Slot& slot) const {
  const SlotTO* mine = slots->GetSlotTO(&slot);
  return mine && SlotHasGachaBox(*mine) && (gachaBoxes->HasSongToGiveFrom(*mine->gachaBox) || FindReplacement(slot));
}

System::ClaimResult System::Cmd_ClaimGachaBoxSlot(const Slot& slot, Transaction* transaction) {
  if (ClaimResult allowed = CanClaimGachaBoxSlot(slot); !allowed.IsSuccess()) return allowed;
  SlotTO& mine = *slots->GetSlotTO(&slot);
  Ptr<model::GachaBoxTO> box = mine.gachaBox;
  Ref<Transaction> own;
  if (!transaction) {
    own = rewardSystem->CreateTransaction(RewardSource::CampaignGachaBox);
    own->Analytics_RewardSourceString = box->box()->idLabel;
    transaction = own.get();
  }
  const Ptr<config::BaseRewardTemplate> replacement = FindReplacement(slot);
  if (!replacement)
    if (ClaimResult filled = FillBox(slot, *transaction); !filled.IsSuccess()) return filled;
  slots->Cmd_ResetSlot(mine);
  slots->Cmd_SetRequiredForAnyEmptySlots();
  currencies->SetNumGoldDiscBoxesOpened(currencies->NumGoldDiscBoxesOpened() + 1);
  Logger::LogCh(kCampaignBoxesChannel, "Opening box. Slot id:", slot.id, ", gachaBox id:", box->box()->idLabel,
                ", now opened number of boxes:", currencies->NumGoldDiscBoxesOpened());
  if (replacement) rewardSystem->AddRewardFromTemplate(replacement.get(), transaction);
  else if (ClaimResult given = GiveSongs(*box, *transaction); !given.IsSuccess()) return given;
  if (own) own->Complete();
  return {ClaimStatus::Success};
}

System::ClaimResult System::FillBox(const Slot& slot, Transaction& transaction) {
  SlotTO& mine = *slots->GetSlotTO(&slot);
  const Ptr<model::GachaBoxTO> box = mine.gachaBox;
  auto step = New<GachaBoxTransactionStep>(box);
  transaction.AddStep(step, nullptr, transaction.Source());
  if (!BoxTests::IsFilledWhenOpened(box->box())) {
    cardBoxes->Cmd_TryAutoClaimNonChoiceCards(*box, *step);
    return {ClaimStatus::Success};
  }
  // This also draws cards, which are drawn again below. The server counts both seeds.
  gachaBoxes->EvaluateGachaBoxBeatmaps(*box);
  cardBoxes->Cmd_PopulateCards(*box, step.get(), /*allowAutoClaim=*/true);
  cardBoxes->SendChoiceAnalyticIfRequired(*box, &slot, mine.countingDownEndTime());
  return {BoxTests::IsRewardsPopulated(box.get()) ? ClaimStatus::Success : ClaimStatus::NoBeatmaps};
}

// If a box chooses its songs when it is opened, CanClaimGachaBoxSlot could not check them. So they are checked here.
System::ClaimResult System::GiveSongs(const model::GachaBoxTO& box, Transaction& transaction) {
  if (!BoxTests::GivesSongsAtOnce(box)) return {ClaimStatus::Success};
  for (BeatmapTemplate* beatmap : box.beatmapSelection->beatmaps()) {
    if (!IsApproved(beatmap)) return {ClaimStatus::SongLegalStatus, beatmap ? Concat(beatmap->id) : "null"};
    Logger::LogCh(kCampaignBoxesChannel, "Giving song:", beatmap->idLabel);
    unlockSong->Cmd_UnlockSong(*beatmap, config::BeatmapRewardSource::VinylRecordBox, &transaction, nullptr);
  }
  return {ClaimStatus::Success};
}

int System::CalculateNumClaimableSlots() const {
  return CountIf(GetActiveSlots(), [&](const SlotTO& slot) {
    const Slot* which = slot.template_();
    return which && CanBeClaimed(*which, Now()) && HasContent(*which);
  });
}

bool System::HasWishlistBoxWithoutEnoughLikes(const Slot& slot) const {
  return BoxTests::TestIsWishlistBox(GetGachaBox(slot)) && !likedBeatmaps->HasEnoughLikedSongsToOpen() &&
         !FindReplacement(slot);
}

// ---- Analytics

Ref<VexorAnalyticEvent> System::GenerateAnalyticsEventForSkipOpening(
    int amountToSkip, const Slot& slot, const config::GachaBoxTemplate* box) const {
  auto event = currencies->CreatePurchaseAnalytic("skipTimer", GetCurrencyToSkip(), amountToSkip);
  event->Add(AnalyticsNames::RecordBox_EndTime, GetCountdownEndTime(slot).UnixMilliseconds());
  if (box) event->Add(Concat(AnalyticsNames::RecordBox_Slot_Prefix, slot.id), box->idLabel);
  return event;
}

void System::TrackSpeedUp(const SlotTO& slot, TimeSpan saved) const {
  const config::GachaBoxTemplate* box = slot.gachaBox ? slot.gachaBox->box() : nullptr;
  if (!analytics->Enabled || !box || !slot.template_()) return;
  auto reduced = New<VexorAnalyticEvent>(AnalyticsNames::CollectEvent);
  reduced->Add(AnalyticsNames::Item, Concat("chest_timer_reduction:", box->idLabel))
      .Add(AnalyticsNames::RewardSource, "VideoAdReduceChestTimer");
  reduced->Add(AnalyticsNames::ItemQuantity, Concat(saved.WholeMilliseconds() / 60'000));
  deluxeBeatmaps->PopulateCollectAnalytics(*reduced);
  analytics->Track(reduced);
  bool isOver = slot.countingDownEndTime() <= Now();
  if (isOver) analytics->Track(GenerateAnalyticsEventForSkipOpening(0, *slot.template_(), box));
}

void System::AddBoxIdsIntoAnalytic(VexorAnalyticEvent& event, const Slot* specificSlot) const {
  for (const SlotTO& slot : GetActiveSlots()) {
    const Slot* which = slot.template_();
    if (!which || (specificSlot && which != specificSlot)) continue;
    std::string state = slot.currentAmount < 1 ? "empty" : "inprogress";
    if (SlotHasGachaBox(slot)) {
      const char* countdown =
          CanBeClaimed(*which, Now()) ? "canbeclaimed"
          : IsRunning(slot, Now())    ? "countingdown"
          : CanCountdownBegin(*which, Now())
              ? "canbegincountdown"
              : "locked";
      state = Concat(slot.gachaBox->box()->idLabel, ":", countdown);
    }
    event.Add(Concat(AnalyticsNames::RecordBox_Slot_Prefix, which->id), state);
  }
}

}  // namespace lumaro::logic
