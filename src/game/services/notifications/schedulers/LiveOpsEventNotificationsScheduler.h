#pragma once
#include "game/services/notifications/schedulers/LumaroNotificationScheduler.h"
#include "model/config/notifications.fwd.h"
#include "model/liveopseventconfig.fwd.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
class LiveOpsEventSchedules;
class UserLiveOpsEvents;
class UserSeasons;
}  // namespace logic

// Notifies the player about live events: the song shuffle, and the leaderboard event and the totaliser that the player
// takes part in, or that start within six days. What the player has played already is left out.
class LiveOpsEventNotificationsScheduler final
    : public LumaroNotificationScheduler<config::LiveOpsEventNotificationSchedule> {
 public:
  using LumaroNotificationScheduler::LumaroNotificationScheduler;

 private:
  using Record = config::LiveOpsEventNotificationSchedule;
  using EventTemplate = liveopseventconfig::BaseLiveOpsEventTemplate;

  void Schedule(const Record& schedule, NotificationStorage& storage) override;
  void ScheduleSongShuffle(const Record& schedule, NotificationStorage& storage);
  void ScheduleLeaderboard(const Record& schedule, NotificationStorage& storage);
  void ScheduleTotaliser(const Record& schedule, NotificationStorage& storage);
  // Schedules a notification, unless it requires a season that has ended by then.
  void TrySchedule(NotificationStorage& storage, const EventTemplate& event, const ProcessResult& result,
                   const TextReplacements& replacers);
  bool CanQueueNotification(const EventTemplate& event, const ProcessResult& result);
  void ScheduleLocalNotification(NotificationStorage& storage, PlatformNotificationTemplate* notification,
                                 DateTime executeTime, const TextReplacements& replacers) override;
  template <class T> const T* FindNearFutureGameOfType();

  Inject<liveopseventconfig::LiveOpsEventConfig> eventConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::LiveOpsEventSchedules> eventSchedules;
  Inject<logic::UserLiveOpsEvents> events;
  Inject<logic::UserSeasons> seasons;
};

}  // namespace lumaro
