#pragma once
#include "game/services/notifications/schedulers/BaseNotificationScheduler.h"
#include "game/services/notifications/schedulers/TimedRegionNotificationUtils.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

// Base class of schedulers that read the player's state. The session's container creates them.
template <class T>
class LumaroNotificationScheduler : public BaseNotificationScheduler<T> {
 public:
  using BaseNotificationScheduler<T>::BaseNotificationScheduler;

 protected:
  using ProcessResult = TimedRegionNotificationUtils::ProcessResult;
  struct Region {
    DateTime start, end;  // in the game's time
  };

  DateTime GameRulesNow() const { return time->RealServerTimeWithCheatOffsetNow(); }

  // Returns only valid results, in the order of the records.
  std::vector<ProcessResult> Process(const List<config::TimedRegionNotification>& records, Region region) const {
    std::vector<ProcessResult> valid;
    for (const config::TimedRegionNotification& record : records) {
      const ProcessResult result = regions->ProcessNotification(&record, GameRulesNow(), region.start, region.end);
      if (result.Valid) valid.push_back(result);
    }
    return valid;
  }

  void ScheduleInRegion(NotificationStorage& storage, const List<config::TimedRegionNotification>& records,
                        Region region, const TextReplacements& replacers = {}) {
    for (const ProcessResult& result : Process(records, region))
      ScheduleLocalNotification(storage, result.Notification.get(), result.AtTimeUtc, replacers);
  }

  // `executeTime` is in the device's time. Without a template, nothing is added.
  virtual void ScheduleLocalNotification(NotificationStorage& storage, PlatformNotificationTemplate* notification,
                                         DateTime executeTime, const TextReplacements& replacers) {
    storage.AddWithReplacements(notification, executeTime, replacers);
  }

  Inject<logic::VantorTime> time;
  Inject<IGameClock> gameClock;

 private:
  Inject<TimedRegionNotificationUtils> regions;
};

}  // namespace lumaro
