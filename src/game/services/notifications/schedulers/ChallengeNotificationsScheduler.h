#pragma once
#include "game/services/notifications/schedulers/LumaroNotificationScheduler.h"

namespace lumaro {

namespace logic {
class CampaignGachaBoxesSystem;
class ShopSystem;
}  // namespace logic

// Notifies of the next featured song, and of record boxes: ready, still unopened, or waiting to be started.
class ChallengeNotificationsScheduler final
    : public LumaroNotificationScheduler<config::ChallengeNotificationSchedule> {
 public:
  using LumaroNotificationScheduler::LumaroNotificationScheduler;

 private:
  using Record = config::ChallengeNotificationSchedule;
  void Schedule(const Record& schedule, NotificationStorage& storage) override;
  void ScheduleFeaturedSongs(const Record& schedule, NotificationStorage& storage);
  void ScheduleWaitingBoxes(const Record& schedule, NotificationStorage& storage);
  void ScheduleCountingBoxes(const Record& schedule, NotificationStorage& storage);

  Inject<logic::CampaignGachaBoxesSystem> boxes;
  Inject<logic::ShopSystem> shop;
};

}  // namespace lumaro
