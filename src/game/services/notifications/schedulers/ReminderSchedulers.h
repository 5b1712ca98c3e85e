#pragma once
#include "game/services/notifications/schedulers/LumaroNotificationScheduler.h"
#include "model/config/notifications.fwd.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
class ReactivationBundleSystem;
class Requirements;
class ShopSystem;
class UserSeasons;
}  // namespace logic

// Notifies the player before and after the start and the end of the season.
class SeasonNotificationsScheduler final : public LumaroNotificationScheduler<config::SeasonNotificationSchedule> {
 public:
  using LumaroNotificationScheduler::LumaroNotificationScheduler;

 private:
  void Schedule(const config::SeasonNotificationSchedule& schedule, NotificationStorage& storage) override;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserSeasons> seasons;
};

// Notifies the player a fixed time after leaving the game, if they met a requirement at that time.
class PeriodicRequirementScheduler final : public BaseNotificationScheduler<config::PeriodicRequirementSchedule> {
 public:
  using BaseNotificationScheduler::BaseNotificationScheduler;

 private:
  void Schedule(const config::PeriodicRequirementSchedule& schedule, NotificationStorage& storage) override;
  Inject<logic::Requirements> requirements;
};

// Notifies the player about the time in which the shop shows an item. It uses the first item with the given category
// and purchasable.
class ShopItemNotificationsScheduler final : public LumaroNotificationScheduler<config::ShopItemNotificationSchedule> {
 public:
  using LumaroNotificationScheduler::LumaroNotificationScheduler;

 private:
  void Schedule(const config::ShopItemNotificationSchedule& schedule, NotificationStorage& storage) override;
  Inject<logic::ShopSystem> shop;
};

// Notifies the player about each gift for returning players, when they have been away long enough for it.
class ReactivationBundleNotificationScheduler final
    : public LumaroNotificationScheduler<config::ReactivationBundleNotificationSchedule> {
 public:
  using LumaroNotificationScheduler::LumaroNotificationScheduler;

 private:
  void Schedule(const config::ReactivationBundleNotificationSchedule& schedule, NotificationStorage& storage) override;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::ReactivationBundleSystem> bundles;
};

}  // namespace lumaro
