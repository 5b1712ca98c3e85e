#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/platform/VexorResult.h"

namespace lumaro::logic {

class DeluxeBeatmaps;
class IRewardSystem;
class IVexorAnalytics;
class IVexorTime;
class LikedBeatmapsSystem;
class ProgressSteps;
class Requirements;
class Transaction;
class TransactionStep;
class UnlockSongProcess;
class UserCurrencies;
class UserTransactions;
class VexorAnalyticEvent;

enum class SlotStatus { Claimable, SlotTemplateIdNotFound, SlotNotCountingDown, SlotCountdownNotFinished };

struct CampaignGachaBoxSlotSpedUpUsingVideoAdEvent {
  Ptr<config::CampaignGachaBoxSlotTemplate> SlotTemplate;
  Ptr<config::GachaBoxTemplate> GachaBoxTemplate;
  TimeSpan AmountSpedUpBy;
};

// The record boxes of the campaign. The coins from songs fill the slots one after the other. A full slot holds a box,
// which opens after a countdown. The player can pay to skip the rest of the countdown.
class CampaignGachaBoxesSystem final : public Object {
 public:
  using Slot = config::CampaignGachaBoxSlotTemplate;
  using SlotTO = model::CampaignGachaBoxSlotTO;
  using Beatmaps = std::vector<BeatmapTemplate*>;

  // ---- Filling
  enum class CanContributeState { CanContribute, CantContributeSlotsFull, CantContributeNoMoreSongs };
  CanContributeState CanContributeToSlotsState() const;
  bool CanContributeToSlots() const { return CanContributeToSlotsState() == CanContributeState::CanContribute; }
  const List<SlotTO>& GetActiveSlots() const { return slots->Data().slots; }
  SlotTO* GetNextActiveSlot() const;  // the slot for the next coin
  config::CurrencyDefinition* CurrencyForCampaignGachaBoxes() const;
  bool IsCurrencyForCampaignGachaBoxes(const config::CurrencyDefinition* currency) const {
    return currency == CurrencyForCampaignGachaBoxes();
  }
  void Cmd_AddCurrency(config::CurrencyDefinition* currency, int amount, Transaction* transaction,
                       TransactionStep* parentStep, model::RewardSource rewardSource);

  // ---- One slot. If the player does not have the slot, it counts as empty.
  int GetCurrentAmount(const Slot& slot) const;  // -1 for a null slot; so does the next one
  int GetAmountRequired(const Slot& slot) const;
  int GetLastSeenAmount(const Slot& slot);  // without the coins that the player has not been shown yet
  bool HasUnseenTransactions(const Slot& slot);
  bool IsAmountFull(const Slot& slot) const;
  model::GachaBoxTO* GetGachaBox(const Slot& slot) const;
  static bool SlotHasGachaBox(const SlotTO& slot) { return slot.gachaBox && slot.gachaBox->box(); }
  int GetNumSlotsWithGachaBoxes() const;

  // ---- Songs in boxes
  Beatmaps GetBeatmapsFromActiveSlots() const;
  Beatmaps GetBeatmapsFromCountingDownSlots() const;
  // The number of songs that boxes will take when they are opened.
  int GetNumBeatmapsFromPopulateOnOpenBoxes() const;

  // ---- Repairing boxes after their songs were won elsewhere
  void OnSessionStarted();
  void Cmd_SanitiseGachaBoxesIfNecessary();
  void Cmd_EnsureGachaBoxesAreValid();
  void Cmd_RefreshAnyVenueBoxes();
  void Cmd_NewVenueUnlocked() { slots->Cmd_NewVenueUnlocked(); }

  // ---- The countdown. Only one slot counts down at a time, unless the queue starts the next one automatically.
  SlotStatus GetSlotStatus(const Slot& slot, DateTime timeNow) const;
  bool CanBeClaimed(const Slot& slot, DateTime timeNow) const {
    return GetSlotStatus(slot, timeNow) == SlotStatus::Claimable;
  }
  bool IsCountingDown(const Slot& slot, DateTime timeNow) const;
  bool AnyActiveSlotCountingDown(DateTime timeNow) const;
  bool CanCountdownBegin(const Slot& slot, DateTime timeNow) const {
    return !AnyActiveSlotCountingDown(timeNow) && IsWaiting(slot);
  }
  bool CanSlotBeForceOpened(const Slot& slot, DateTime timeNow) const {
    return AnyActiveSlotCountingDown(timeNow) && IsWaiting(slot);
  }
  // Also true if it ended a moment ago.
  bool IsCountingDownWithSkipThresholdWindow(const Slot& slot, DateTime auditTimestamp) const;
  bool IsFirstInCountingDownQueue(const Slot& slot, DateTime auditTimestamp) const;
  DateTime GetCountdownStartTime(const Slot& slot) const;
  DateTime GetCountdownEndTime(const Slot& slot) const;
  bool IsAutoQueueEnabled() const;
  bool Cmd_BeginCountdown(const Slot& slot, bool fromAutoQueueLogic = false);
  void Cmd_BeginQueuedCountdown(const SlotTO& slot);
  void Cmd_QueueFullSlots();
  void Cmd_SkipTimeForOtherCampaignBoxes(const Slot& slot, TimeSpan amountToSkip);
  bool Cmd_SpeedUpSlotFromVideoAd(const Slot& slot, TimeSpan amountOfTimeToSkip);
  void Cmd_Cheat_SkipTime(DateTime timeNow, TimeSpan timespan);

  // ---- The price to skip the countdown
  enum class AmountToSkipStatus {
    Success,
    FailedNullSlot,
    FailedNotCountingDown,
    FailedCountdownFinished,
    FailedIsCountingDown
  };
  struct AmountToSkipResult {
    AmountToSkipStatus Status = AmountToSkipStatus::Success;
    int Amount = 0;
    config::CurrencyDefinition* Currency = nullptr;
    TimeSpan DurationToSkip = {};
    bool IsSuccess() const { return Status == AmountToSkipStatus::Success; }
  };
  AmountToSkipResult GetAmountToSkip(const Slot& slot, DateTime timeNow) const;  // for the remaining time
  AmountToSkipResult GetAmountToForceOpen(const Slot& slot) const;               // for the whole countdown
  int GetSkipCost(const config::GachaBoxTemplate* box, TimeSpan timeLeft) const;
  config::CurrencyDefinition* GetCurrencyToSkip() const;
  bool CanAffordSkip(const Slot& slot, DateTime timeNow) const;
  TimeSpan GetHardGatePassTimeForUnlockingTime(TimeSpan skipped) const;  // free play for the skipped time

  // ---- Opening
  enum class ClaimStatus { NullRef, SongLegalStatus, Success, NoBeatmaps, NotEnoughLikedSongs };
  struct ClaimResult {
    ClaimStatus Status = ClaimStatus::Success;
    std::string ErrorString = {};  // names the song that may not be given
    bool IsSuccess() const { return Status == ClaimStatus::Success; }
    VexorResult CreateVexorResult() const;
  };
  // Returns what the slot's box gives in place of its songs or cards, if the player has won all of them elsewhere. Null
  // while the box can still get songs, from the next venue or after a cancelled purchase.
  Ptr<config::BaseRewardTemplate> FindReplacement(const Slot& slot) const;
  bool HasContent(const Slot& slot) const;                   // opening the slot's box would give something
  ClaimResult CanClaimGachaBoxSlot(const Slot& slot) const;  // changes nothing
  ClaimResult Cmd_ClaimGachaBoxSlot(const Slot& slot, Transaction* transaction);
  int CalculateNumClaimableSlots() const;
  bool HasWishlistBoxWithoutEnoughLikes(const Slot& slot) const;

  // ---- Analytics
  Ref<VexorAnalyticEvent> GenerateAnalyticsEventForSkipOpening(
      int amountToSkip, const Slot& slot, const config::GachaBoxTemplate* box) const;
  void AddBoxIdsIntoAnalytic(VexorAnalyticEvent& event, const Slot* specificSlot = nullptr) const;

 private:
  const config::CampaignGachaBoxesSettings& Settings() const;
  DateTime Now() const;
  // Logs the error if the player does not have the slot.
  SlotTO* FindSlot(const Slot& slot, const char* errorText) const;
  // The slot is full, and its countdown has not started.
  bool IsWaiting(const Slot& slot) const;
  ClaimResult FillBox(const Slot& slot, Transaction& transaction);
  ClaimResult GiveSongs(const model::GachaBoxTO& box, Transaction& transaction);
  void TrackSpeedUp(const SlotTO& slot, TimeSpan saved) const;
  void GiveReplacementForBox();
  void RemoveSlot(const SlotTO& slot);

  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<IVexorTime> time;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<ProgressSteps> progress;
  Inject<Requirements> requirements;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserCampaignGachaBoxSlots> slots;
  Inject<UserCurrencies> currencies;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
