#include "game/services/notifications/schedulers/ReminderSchedulers.h"

#include "logic/features/FeatureFlags.h"
#include "logic/promos/Promos.h"
#include "logic/requirements/Requirements.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/game.h"
#include "model/config/promos.h"
#include "model/config/requirements.h"

namespace lumaro {

void SeasonNotificationsScheduler::Schedule(
    const config::SeasonNotificationSchedule& schedule, NotificationStorage& storage) {
  if (!featureFlags->SeasonsEnabled()) return;
  if (const auto* season = seasons->ActiveSeason())
    ScheduleInRegion(storage, schedule.SeasonNotifications, {season->startTime(), season->endTime()});
}

void PeriodicRequirementScheduler::Schedule(
    const config::PeriodicRequirementSchedule& schedule, NotificationStorage& storage) {
  if (requirements->IsRequirementsMet(schedule.requirement.get()))
    storage.Add(contentSelector->Pick(storage, schedule), storage.Now() + schedule.FireAfter());
}

void ShopItemNotificationsScheduler::Schedule(
    const config::ShopItemNotificationSchedule& schedule, NotificationStorage& storage) {
  const auto* category = schedule.ShopCategory();
  const auto* purchasable = schedule.Purchasable();
  if (!category && !purchasable) return;
  for (const Ref<logic::LegacyShopItem>& item : shop->GetCurrentShopItems()) {
    const config::ShopItemTemplate* row = item->GetTemplate();
    if (!row) continue;
    if (category && row->ShopCategory() != category) continue;
    if (purchasable && row->PurchasableTemplate() != purchasable) continue;
    const Region shown{item->GetShowBeginTimeForNotification(), item->GetShowEndTimeForNotification()};
    ScheduleInRegion(storage, schedule.ShopItemNotifications, shown);
    return;
  }
}

// Returns how long the player must be away for the bundle: the last of its "time since login" requirements, or one day.
static TimeSpan AbsenceFor(const config::ReactivationBundleTemplate& bundle) {
  TimeSpan absence = TimeSpan::FromDays(1);
  if (!bundle.requirements) return absence;
  for (const auto& item : bundle.requirements->requirements)
    if (const auto* sinceLogin = As<const config::RequireTimeSinceLastLogin>(&item))
      absence = sinceLogin->timeSinceLogin();
  return absence;
}

void ReactivationBundleNotificationScheduler::Schedule(
    const config::ReactivationBundleNotificationSchedule& schedule, NotificationStorage& storage) {
  for (const config::ReactivationBundleTemplate& bundle : gameConfig->ReactivationBundles) {
    const DateTime offerTime = GameRulesNow() + AbsenceFor(bundle);
    if (bundles->CanClaimAt(bundle, offerTime))
      ScheduleInRegion(storage, schedule.notifications, {offerTime, offerTime});
  }
}

}  // namespace lumaro
