#include "game/services/notifications/schedulers/LiveOpsEventNotificationsScheduler.h"

#include "game/services/notifications/schedulers/Translate.h"
#include "game/text/Lang.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

using liveopseventconfig::LiveOpsLeaderboardEventTemplate;
using liveopseventconfig::LiveOpsTotaliserEventTemplate;

static constexpr int kNearFutureDays = 6;
static constexpr std::int64_t kShortestCooloffMs = 1'000;  // events with a shorter cool-off get no notifications

static std::string LaterSegmentText(const LiveOpsLeaderboardEventTemplate& event) {
  const auto* translation = event.localNoti_laterSegmentsMsg();
  const std::string own = translation ? Lang::Tran(translation) : event.localNoti_laterSegmentsMsgTxt;
  return own.empty() ? Lang::Tran("notification-eventgames-leaderboard-laterdays", "") : own;
}

template <class T>
const T* LiveOpsEventNotificationsScheduler::FindNearFutureGameOfType() {
  const DateTime now = GameRulesNow();
  const DateTime latestStart = now + TimeSpan::FromDays(kNearFutureDays);
  const EventTemplate* next = nullptr;
  for (const EventTemplate& event : eventConfig->LiveOpsEvents) {
    if (!As<const T>(&event) || event.startTime() < now || event.startTime() > latestStart) continue;
    if (!next || event.startTime() <= next->startTime()) next = &event;  // with equal times, the later row counts
  }
  if (!next) return nullptr;
  // The schedule decides whether this player gets the event.
  const DateTime middle = DateTime::FromUnixMilliseconds((next->startTimeMsecs + next->endTimeMsecs) / 2);
  for (const logic::LiveOpsEventStartAndEnd& game : eventSchedules->CalculateGamesAtTime(middle))
    if (const T* typed = As<const T>(game.Game)) return typed;
  return nullptr;
}

void LiveOpsEventNotificationsScheduler::Schedule(const Record& schedule, NotificationStorage& storage) {
  if (!featureFlags->LiveOpsEventsEnabled()) return;
  if (schedule.ShuffleEventNotificationsEnabled) ScheduleSongShuffle(schedule, storage);
  if (schedule.LeaderboardEventNotificationsEnabled) ScheduleLeaderboard(schedule, storage);
  if (schedule.TotaliserrEventNotificationsEnabled) ScheduleTotaliser(schedule, storage);
}

void LiveOpsEventNotificationsScheduler::ScheduleSongShuffle(const Record& schedule, NotificationStorage& storage) {
  for (const Ref<logic::LiveOpsEvent>& event : events->ActiveEvents()) {
    if (!dynamic_cast<logic::LiveOpsSongShuffleEvent*>(event.get())) continue;
    if (!event->CanPlayMore()) return;
    const Region window{event->EventStartTime(), event->EventEndTime()};
    for (const ProcessResult& result : Process(schedule.ShuffleEventNotifications, window))
      TrySchedule(storage, event->BaseTemplate(), result, {});
    return;  // only the first one notifies the player
  }
}

void LiveOpsEventNotificationsScheduler::ScheduleLeaderboard(const Record& schedule, NotificationStorage& storage) {
  const auto* active = events->FindAnyTyped<logic::LiveOpsLeaderboardEvent>();
  const auto* event = active ? &active->Template() : FindNearFutureGameOfType<LiveOpsLeaderboardEventTemplate>();
  if (!event) return;
  auto segment = [event](int index) {
    const auto start = [event](int of) {
      return logic::LiveOpsLeaderboardEvent::GetSegmentIndexStartTime(
          event->startTime(), event->endTime(), event->segments.size(), of);
    };
    return Region{start(index), start(index + 1)};
  };
  const int joined = active ? active->Data().leaderboardSegmentIndex : -1;  // the last round that the player has joined
  const int firstLeft = active && joined >= 0 && active->CanPlayMore() ? joined : joined + 1;
  if (firstLeft == 0) ScheduleInRegion(storage, schedule.LeaderboardEvt_InitialSegmentNotifications, segment(0));
  const TextReplacements replacers = {{"text", LaterSegmentText(*event)}};
  for (int index = std::max(1, firstLeft); index < static_cast<int>(event->segments.size()); ++index)
    ScheduleInRegion(storage, schedule.LeaderboardEvt_LaterSegmentNotifications, segment(index), replacers);
  if (event->eventEndedCooloffDurationMsecs > kShortestCooloffMs) {
    const Region cooloff{event->endTime(), event->endTime() + event->eventEndedCooloffDuration()};
    ScheduleInRegion(storage, schedule.LeaderboardEvt_EndingCoolOffNotifications, cooloff);
  }
}

void LiveOpsEventNotificationsScheduler::ScheduleTotaliser(const Record& schedule, NotificationStorage& storage) {
  const auto* active = events->FindAnyTyped<logic::LiveOpsTotaliserEvent>();
  const auto* event = active ? &active->Template() : FindNearFutureGameOfType<LiveOpsTotaliserEventTemplate>();
  if (!event || (active && logic::IsTotaliserComplete(*active))) return;
  const TextReplacements replacers = {
      {"name", event->nameTxt}, {"starting", event->startingNotifMsgTxt}, {"ending", event->endingNotifMsgTxt}};
  for (const ProcessResult& result :
       Process(schedule.TotaliserEventNotifications, {event->startTime(), event->endTime()}))
    TrySchedule(storage, *event, result, replacers);
}

void LiveOpsEventNotificationsScheduler::TrySchedule(NotificationStorage& storage, const EventTemplate& event,
                                                     const ProcessResult& result, const TextReplacements& replacers) {
  if (CanQueueNotification(event, result))
    ScheduleLocalNotification(storage, result.Notification.get(), result.AtTimeUtc, replacers);
}

bool LiveOpsEventNotificationsScheduler::CanQueueNotification(const EventTemplate& event, const ProcessResult& result) {
  const logic::LiveOpsEventKind* kind = logic::FindLiveOpsEventKind(&event);
  const auto* season = seasons->ActiveSeason();
  if (!kind || !kind->RequiresSeasonActive() || !season) return true;
  if (result.AtTimeUtc < gameClock->ToDeviceTime(season->endTime())) return true;
  Logger::InfoCh(
      kNotificationsChannel,
      "Trying to schedule a notification that is related to seasons past the end time of the season. Not queueing.");
  return false;
}

void LiveOpsEventNotificationsScheduler::ScheduleLocalNotification(
    NotificationStorage& storage, PlatformNotificationTemplate* notification, DateTime executeTime,
    const TextReplacements& replacers) {
  for (const auto& [key, value] : replacers)
    Logger::InfoCh(kNotificationsChannel, "Live ops notification replacer: ", key, value);
  if (const auto* queued = storage.AddWithReplacements(notification, executeTime, replacers))
    Logger::InfoCh(
        kNotificationsChannel, "Queuing live ops event notification: ", Translate(*queued, notification->title()));
}

}  // namespace lumaro
