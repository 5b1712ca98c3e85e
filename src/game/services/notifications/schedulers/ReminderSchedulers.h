#pragma once
#include "game/services/notifications/schedulers/LumaroNotificationScheduler.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
class Requirements;
class ShopSystem;
class UserSeasons;
}  // namespace logic

// Notifies around the start and the end of the player's season.
class SeasonNotificationsScheduler final : public LumaroNotificationScheduler<config::SeasonNotificationSchedule> {
 public:
  using LumaroNotificationScheduler::LumaroNotificationScheduler;

 private:
  void Schedule(const config::SeasonNotificationSchedule& schedule, NotificationStorage& storage) override;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserSeasons> seasons;
};

// Notifies a fixed time after the player has left, if they met a requirement when they left.
class PeriodicRequirementScheduler final : public BaseNotificationScheduler<config::PeriodicRequirementSchedule> {
 public:
  using BaseNotificationScheduler::BaseNotificationScheduler;

 private:
  void Schedule(const config::PeriodicRequirementSchedule& schedule, NotificationStorage& storage) override;
  Inject<logic::Requirements> requirements;
};

// Notifies around the time in which the shop shows an item: its first one of the named category and purchasable.
class ShopItemNotificationsScheduler final : public LumaroNotificationScheduler<config::ShopItemNotificationSchedule> {
 public:
  using LumaroNotificationScheduler::LumaroNotificationScheduler;

 private:
  void Schedule(const config::ShopItemNotificationSchedule& schedule, NotificationStorage& storage) override;
  Inject<logic::ShopSystem> shop;
};

// Notifies of each gift for returning players, at the time when the player has been away long enough for it.
class ReactivationBundleNotificationScheduler final
    : public LumaroNotificationScheduler<config::ReactivationBundleNotificationSchedule> {
 public:
  using LumaroNotificationScheduler::LumaroNotificationScheduler;

 private:
  void Schedule(const config::ReactivationBundleNotificationSchedule& schedule, NotificationStorage& storage) override;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
};

}  // namespace lumaro
