#pragma once
#include "game/services/notifications/schedulers/LumaroNotificationScheduler.h"
#include "model/config/notifications.fwd.h"

namespace lumaro {

namespace logic {
class CampaignGachaBoxesSystem;
class ShopSystem;
}  // namespace logic

// Notifies the player about the next featured song, and about record boxes that are ready, still unopened, or not
// started.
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
