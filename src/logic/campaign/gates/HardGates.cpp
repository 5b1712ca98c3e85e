/*
 * Decides whether the player is held back from the next song, and manages the two ways past that
 * gate: pass time and watched ads. IsGated combines the feature flags, the state of the slots and
 * the stored record. Rewards push the expiry time of the pass forward through AddPassTime. An ad
 * sets a flag that stays on until Cmd_OnPlayerStartedSong clears it.
 */
#include "logic/campaign/gates/HardGates.h"

#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/gates/PassSteps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

// This is two minutes. A pass that ends at 12:00:00 still counts at 12:01:59 in the check with
// allowance, but no longer at 12:02:00.
static constexpr TimeSpan kStartTimeAllowance = TimeSpan::FromMilliseconds(120'000);

bool HardGates::HardGateFeatureEnabled() const { return featureFlags->HardGateEnabled(); }
bool HardGates::SoftgateFeatureEnabled() const { return featureFlags->TavrinOnlySoftgateAvailable(); }
bool HardGates::HardGateValidationEnabled() const {
  return gameConfig->CampaignGachaBoxesSettings && gameConfig->CampaignGachaBoxesSettings->hardGateValidationEnabled;
}

// A slot without a template is skipped before HasContent needs the template.
bool HardGates::AtLeastOneSlotCanBeUnlocked() const {
  return AnyOf(campaignGachaBoxes->GetActiveSlots(), [&](const model::CampaignGachaBoxSlotTO& slot) {
    return slot.template_() && campaignGachaBoxes->HasContent(*slot.template_());
  });
}

bool HardGates::SoftgateActive() const {
  return SoftgateFeatureEnabled() && !campaignGachaBoxes->CanContributeToSlots() && AtLeastOneSlotCanBeUnlocked();
}

// Every condition must hold, so a pass or an ad is enough to lift the gate. SoftgateActive repeats
// the two slot conditions, so while the softgate feature is enabled this method returns false
// whatever the slots hold.
bool HardGates::IsGated(bool hasPass) const {
  return HardGateFeatureEnabled() && !IsUnblockedByWatchingAd() && !hasPass &&
         !campaignGachaBoxes->CanContributeToSlots() && AtLeastOneSlotCanBeUnlocked() && !SoftgateActive();
}

// This is wider than IsGated: it is also true while boxes can still be earned, and it ignores
// passes and ads.
bool HardGates::UserCampaignCanGetIntoHardGateSituation() const {
  return HardGateFeatureEnabled() && (campaignGachaBoxes->CanContributeToSlots() || AtLeastOneSlotCanBeUnlocked()) &&
         !SoftgateActive();
}

bool HardGates::HardGatePassShopBundleEnabled() const {
  return HardGateFeatureEnabled() && featureFlags->HardGatePassShopBundleEnabled() && !SoftgateFeatureEnabled() &&
         gameConfig->CampaignGachaBoxesSettings &&
         !gameConfig->CampaignGachaBoxesSettings->hardGatePassShopItemList_id.empty();
}

bool HardGates::HasActiveHardGatePassNow() const { return time->Timestamp() < HardGatePassExpiryTime(); }
bool HardGates::HasActiveHardGatePassNowWithAllowance() const {
  return time->Timestamp() < HardGatePassExpiryTime() + kStartTimeAllowance;
}
TimeSpan HardGates::HardGatePassTimeLeft() const {
  // An expired pass gives zero instead of a negative time. AddPassTime relies on this.
  return std::max(HardGatePassExpiryTime() - time->Timestamp(), TimeSpan());
}

bool HardGates::HardGateWatchAdToPlayEnabled() const {
  const config::CampaignGachaBoxesSettings* settings = gameConfig->CampaignGachaBoxesSettings.get();
  const auto* place = ads->Settings(&UserVideoAds::Profile::hardGateSettings);
  // Both limits must be at least 1. A maximum of 0 therefore turns the ad offer off, and code that
  // runs after this check can rely on the settings being present.
  return settings && settings->hardGateAdToPlayMaxCount >= 1 && settings->hardGateAdToPlayMaxCountDurationMsecs >= 1 &&
         place && place->enabled && ads->IsRequirementsMet(place->canShowRequirement.get());
}

bool HardGates::CanWatchAdToUnblockNow() const {
  if (!HardGateWatchAdToPlayEnabled()) return false;
  const config::CampaignGachaBoxesSettings* settings = gameConfig->CampaignGachaBoxesSettings.get();
  // The period slides with the clock. With a maximum of 2 and a period of one hour, ads at 10:10
  // and 10:40 block a third at 11:00, but at 11:11 only the second still counts.
  std::int64_t since = time->Timestamp().UnixMilliseconds() - settings->hardGateAdToPlayMaxCountDurationMsecs;
  return CountIf(data->hardGateAdWatchTimes, [&](std::int64_t watched) { return watched >= since; }) <
         settings->hardGateAdToPlayMaxCount;
}

bool HardGates::Cmd_WatchedAdToUnblock() {
  if (!CanWatchAdToUnblockNow()) {
    Logger::Error(ErrorCodes::HardGate_AdNotAllowed, "Cmd_WatchedAdToUnblock but it is not allowed atm.");
    return false;
  }
  // The list never needs more entries than the maximum, because CanWatchAdToUnblockNow only counts
  // up to it.
  auto& times = data->hardGateAdWatchTimes;
  const std::int64_t now = time->Timestamp().UnixMilliseconds();
  const int most = gameConfig->CampaignGachaBoxesSettings->hardGateAdToPlayMaxCount;
  if (std::ssize(times) < most) {
    times.push_back(now);
  } else {
    // At the limit, the oldest entry is overwritten in place, so the list is not sorted by time.
    // With a maximum of 2, {10:10, 10:40} becomes {11:11, 10:40}. The check above guarantees a
    // maximum of at least 1, so min_element has an entry to find.
    times.erase(times.begin(), times.end() - most);
    *std::ranges::min_element(times) = now;
  }
  data->hardGateUnblockedByAd = true;
  return true;
}

// Extends a valid pass. If the old pass has expired, a new one starts now.
void HardGates::AddPassTime(TimeSpan added, const Transaction& transaction) {
  // Read this before the expiry changes, since the event reports it as the old time. With 10
  // minutes left and 60 added, the pass ends 70 minutes from now; if it ended an hour ago, it ends
  // 60 minutes from now.
  TimeSpan before = HardGatePassTimeLeft();
  data->set_hardGatePassExpiry(time->Timestamp() + before + added);
  events->Dispatch(HardGatePassTimeAddedEvent{
      RewardSourceData::CreateFromRewardSystemSource(transaction), added, before, HardGatePassTimeLeft(),
      HardGatePassExpiryTime()});
}

void HardGates::Cmd_ConsumeHardGatePassReward(
    const config::HardGatePassRewardTemplate& pass, Transaction& transaction, TransactionStep* parentStep) {
  transaction.AddStep(New<BasicRewardTransactionStep>(pass), parentStep);
  AddPassTime(pass.duration(), transaction);
}

// Unlimited play has its own transaction step but extends the same expiry time as a pass, so the
// two rewards add up.
void HardGates::Cmd_ConsumeUnlmitedPlayReward(
    const model::UnlimitedPlayRewardTO& reward, Transaction& transaction, TransactionStep* parentStep) {
  transaction.AddStep(New<UnlimitedPlayTransactionStep>(reward), parentStep);
  AddPassTime(reward.unlimitedPlayTime(), transaction);
}

}  // namespace lumaro::logic
