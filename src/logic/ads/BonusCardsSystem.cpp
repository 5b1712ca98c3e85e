#include "logic/ads/BonusCardsSystem.h"

#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/features/ShopFlags.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro::logic {

using State = BonusCardsSystem::State;
static constexpr int kUnlimited = -1;

void BonusCardsSystem::SetState(State state) {
  ads->Data().BonusCardsState = state;
  ads->Data().set_TimeOfBonusCardsStateChange(time->Timestamp());
  ads->Data().BonusCardsGachaBoxInProgress = nullptr;
  ads->Data().BonusCardsSongEndCount = 0;
}

bool BonusCardsSystem::HasEnoughTimePassed(TimeSpan span) const {
  return time->Timestamp() - ads->Data().TimeOfBonusCardsStateChange() >= span;
}

bool BonusCardsSystem::HasUselessBox() const {
  return BoxInProgress() && !cardBoxes->CalculateIsValid(*BoxInProgress());
}
bool BonusCardsSystem::CanChangeToCollectable() const {
  const int needed = GetSettings() ? GetSettings()->numSongPlaysForBonusCards : 0;
  return CurrentState() == State::Active && ads->Data().BonusCardsSongEndCount >= needed;
}
bool BonusCardsSystem::CanRewardGiveBonusCardsRewards() const {
  return GetSettings() && GetSettings()->gachaBox() && cardBoxes->CalculateCanDropAnyCard(*GetSettings()->gachaBox());
}
bool BonusCardsSystem::ShouldBonusCardsWidgetBeShownOnResultsScreen() const {
  return GetSettings() && GetSettings()->resultsScreenWidgetEnabled && !HasUselessBox() &&
         (CurrentState() == State::Active || CurrentState() == State::Collectable);
}
bool BonusCardsSystem::ShouldBonusCardsWidgetBeShownOnHomeScreen() const {
  return GetSettings() && GetSettings()->homeScreenWidgetEnabled && !HasUselessBox() &&
         CurrentState() == State::Collectable;
}

bool BonusCardsSystem::UseCountOKForLeavingCooldown() const {
  int allowed = GetSettings()->allowedPerDay;
  return !ShopFlags(*featureFlags).VideoAdsBonusCardsTimingV2() || allowed == kUnlimited ||
         ads->Data().BonusCardsUseCount < allowed;
}

DateTime BonusCardsSystem::GetResetTimeFromTime(DateTime start) const {
  DateTime reset = start.StartOfDay() + GetSettings()->resetTimeOfDay();
  return reset > start ? reset : reset + TimeSpan::FromHours(24);
}

void BonusCardsSystem::Cmd_OnSessionStarted() {
  if (HasUselessBox()) ads->Data().BonusCardsGachaBoxInProgress = nullptr;
}

void BonusCardsSystem::Cmd_RefreshBonusCardsRewardState() {
  const Settings* settings = GetSettings();
  if (!settings || !settings->enabled || !ads->IsRequirementsMet(settings->canShowRequirement.get()))
    return SetState(State::Disabled);
  if (CurrentState() == State::Disabled) SetState(State::Active);
  bool isWaiting = CurrentState() == State::Active || CurrentState() == State::Collectable;
  if (isWaiting && !CanRewardGiveBonusCardsRewards()) SetState(State::NoReward);
  else if (CurrentState() == State::NoReward && CanRewardGiveBonusCardsRewards()) SetState(State::Active);
  if (CurrentState() == State::Collectable && HasEnoughTimePassed(settings->activationDuration()))
    SetState(State::Cooldown);
  if (ShopFlags(*featureFlags).VideoAdsBonusCardsTimingV2() &&
      time->Timestamp() >= GetResetTimeFromTime(ads->Data().TimeOfLastBonusCardsStateUseCountReset())) {
    ads->Data().set_TimeOfLastBonusCardsStateUseCountReset(time->Timestamp());
    ads->Data().BonusCardsUseCount = 0;
  }
}

void BonusCardsSystem::Cmd_SongEnded() {
  Cmd_RefreshBonusCardsRewardState();
  if (const Settings* settings = GetSettings();
      settings && (CurrentState() == State::Cooldown || CurrentState() == State::Skipped)) {
    bool isShort = CurrentState() == State::Skipped && ShopFlags(*featureFlags).UseAdBonusCardSkipCooldown();
    if (HasEnoughTimePassed(isShort ? settings->skippedCooldown() : settings->cooldown()) &&
        UseCountOKForLeavingCooldown())
      SetState(State::Active);
  }
  if (CurrentState() == State::Active) ++ads->Data().BonusCardsSongEndCount;
}

void BonusCardsSystem::Cmd_SetHasSeenBonusCardsReward() {
  ads->Data().BonusCardsState = State::Collectable;
  ads->Data().set_TimeOfBonusCardsStateChange(time->Timestamp());
  const bool isUnlimited = GetSettings() && GetSettings()->allowedPerDay == kUnlimited;
  if (ShopFlags(*featureFlags).VideoAdsBonusCardsTimingV2() && !isUnlimited) ++ads->Data().BonusCardsUseCount;
}

void BonusCardsSystem::Cmd_GenerateCollectable() {
  Ptr<model::GachaBoxTO> box = CreateBonusCardsGachaBox();
  if (box) ads->Data().BonusCardsGachaBoxInProgress = box;
  else SetState(State::Cooldown);
}

Ptr<model::GachaBoxTO> BonusCardsSystem::CreateBonusCardsGachaBox() {
  if (!GetSettings() || !GetSettings()->gachaBox()) return {};
  Ptr<model::GachaBoxTO> box = gachaBoxes->GenerateGachaBox(*GetSettings()->gachaBox());
  if (!box) return {};
  cardBoxes->Cmd_PopulateCards(*box, nullptr, /*allowAutoClaim=*/false);
  if (!BoxTests::IsCardRewards(box.get())) return {};
  std::size_t options = box->cardSelection->needsToChoose ? 2 : 1;  // the number of cards that the screen can show
  return box->cardSelection->cardOptions.size() == options ? box : nullptr;
}

}  // namespace lumaro::logic
