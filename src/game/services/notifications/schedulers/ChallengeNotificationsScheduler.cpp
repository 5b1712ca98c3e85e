#include "game/services/notifications/schedulers/ChallengeNotificationsScheduler.h"

#include "core/random/QVRandom.h"
#include "game/text/BoxNames.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/shop/ShopSystem.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

static constexpr int kFeaturedSongStaggerSeconds = 30 * 60;
static constexpr TimeSpan kSoon = TimeSpan::FromMilliseconds(2'000);

static bool HasFeaturedSong(const logic::LegacyShopItem& item) {
  if (const auto* rewards = item.GetPrecalculatedRewards())
    for (const auto& reward : rewards->Rewards)
      if (As<const vantor::model::FeaturedSongRewardTO>(&reward)) return true;
  return false;
}

void ChallengeNotificationsScheduler::Schedule(const Record& schedule, NotificationStorage& storage) {
  ScheduleFeaturedSongs(schedule, storage);
  ScheduleWaitingBoxes(schedule, storage);
  ScheduleCountingBoxes(schedule, storage);
}

void ChallengeNotificationsScheduler::ScheduleFeaturedSongs(const Record& schedule, NotificationStorage& storage) {
  if (!schedule.NewFeaturedSongNotification()) return;
  for (const Ref<logic::LegacyShopItem>& item : shop->GetCurrentShopItems()) {
    if (!HasFeaturedSong(*item)) continue;
    const int stagger = QVRandom::Shared().Range(0, kFeaturedSongStaggerSeconds);
    const DateTime at = item->GetShowEndTimeWithCheatTimeSkip() + TimeSpan::FromSeconds(stagger);
    Logger::InfoCh(
        kNotificationsChannel, Concat("Adding Featured Notification with staggered offset - ", stagger, "s"));
    ScheduleLocalNotification(storage, schedule.NewFeaturedSongNotification(), gameClock->ToDeviceTime(at), {});
  }
}

void ChallengeNotificationsScheduler::ScheduleWaitingBoxes(const Record& schedule, NotificationStorage& storage) {
  const DateTime now = time->RealServerTimeNow();
  bool canClaim = false;
  bool canBegin = false;
  for (const auto& slot : boxes->GetActiveSlots()) {
    if (!slot.template_()) continue;
    canClaim |= boxes->CanBeClaimed(*slot.template_(), now);
    canBegin |= boxes->CanCountdownBegin(*slot.template_(), now);
  }
  const DateTime soon = gameClock->ToDeviceTime(now + kSoon);
  if (canClaim) ScheduleLocalNotification(storage, schedule.UnclaimedCampaignGachaBoxesNotification(), soon, {});
  if (canBegin) ScheduleLocalNotification(storage, schedule.UnUnlockedCampaignGachaBoxesNotification(), soon, {});
}

void ChallengeNotificationsScheduler::ScheduleCountingBoxes(const Record& schedule, NotificationStorage& storage) {
  const DateTime now = time->RealServerTimeNow();
  std::vector<const vantor::model::CampaignGachaBoxSlotTO*> counting;
  for (const auto& slot : boxes->GetActiveSlots())
    if (slot.template_() && boxes->IsCountingDown(*slot.template_(), now) && boxes->SlotHasGachaBox(slot))
      counting.push_back(&slot);
  SortStable(
      counting, [](const auto* a, const auto* b) { return a->countingDownEndTime() <=> b->countingDownEndTime(); });

  for (const auto* slot : counting) {
    PlatformNotificationTemplate* ready = schedule.CampaignGachaBoxReadyToClaimNotification();
    PlatformNotificationTemplate* reminder = schedule.CampaignGachaBoxReadyToClaimReminderNotification();
    if (counting.size() > 1 && slot == counting.back()) {
      if (auto* finalReady = schedule.FinalCampaignGachaBoxReadyToClaimNotification()) ready = finalReady;
      if (auto* finalReminder = schedule.FinalCampaignGachaBoxReadyToClaimReminderNotification())
        reminder = finalReminder;
    }
    const DateTime end = gameClock->ToDeviceTime(boxes->GetCountdownEndTime(*slot->template_()));
    const DateTime reminderTime = end + schedule.DelayBeforeCampaignGachaBoxReadyToClaimReminderNotification();
    const TextReplacements replacers = {{"box", GetBoxName(*slot->gachaBox->box())}};
    ScheduleLocalNotification(storage, ready, end, replacers);
    ScheduleLocalNotification(storage, reminder, reminderTime, replacers);
  }
}

}  // namespace lumaro
