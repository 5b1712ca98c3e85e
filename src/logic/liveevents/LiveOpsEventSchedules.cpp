/*
 * Works out which event rows are open to the player at a given server time, and keeps a list of
 * ended ones so that they are not offered again. A row must pass the feature flags, the season,
 * its own time window and the requirements before its window is converted to UTC and cut to the
 * season. Cmd_RememberEnded writes the list in the profile that HasEnded reads, so both must use
 * the same form of the start time.
 */
#include "logic/liveevents/LiveOpsEventSchedules.h"

#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/requirements/Requirements.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/game.h"

namespace lumaro::logic {

static constexpr std::size_t kRememberedEvents = 20;  // authors extend an event soon after its end, or not at all

// Zero for a row in UTC, so callers can add it to get the row's clock, or subtract it to get UTC,
// without a case distinction.
TimeSpan LiveOpsEventSchedules::OffsetOf(const BaseLiveOpsEventTemplate& event) const {
  return event.useLocalTime ? playerData->OffsetFromUTC() : TimeSpan();
}

std::vector<LiveOpsEventStartAndEnd> LiveOpsEventSchedules::CalculateGamesAtTime(DateTime utcServerTime) {
  std::vector<LiveOpsEventStartAndEnd> games = CalculateAllGamesAtTime(utcServerTime);
  std::erase_if(games, [this](const LiveOpsEventStartAndEnd& game) { return HasEnded(*game.Game); });
  return games;
}

std::vector<LiveOpsEventStartAndEnd> LiveOpsEventSchedules::CalculateAllGamesAtTime(DateTime utcServerTime) {
  std::vector<LiveOpsEventStartAndEnd> games;
  const config::LiveOpsEventSettings* settings = gameConfig->LiveOpsEventSettings.get();
  if (!featureFlags->LiveOpsEventsEnabled() ||
      (settings && !requirements->IsRequirementsMet(settings->requirement.get())))
    return games;
  const LiveOpsSeasonTemplate* season = seasons->ActiveSeason();
  for (BaseLiveOpsEventTemplate& event : eventConfig->LiveOpsEvents) {
    const LiveOpsEventKind* kind = FindLiveOpsEventKind(&event);
    if (!kind || !kind->FeatureFlagEnabled(*featureFlags)) continue;
    if (kind->RequiresSeasonActive() && (!season || utcServerTime >= season->endTime())) continue;
    TimeSpan offset = OffsetOf(event);
    DateTime now = utcServerTime + offset;
    // Up to the conversion below, the window is in the row's own clock, the same as now. The end
    // is exclusive.
    LiveOpsEventStartAndEnd window{&event, event.startTime(), event.endTime()};
    if (now < window.StartTime || now >= window.EndTime || !TryGetStartEndTime(event, *kind, now, window)) continue;
    // This must precede the conversion, since the stored value is a local time too.
    if (event.useLocalTime && window.EndTime <= events->Data().lastEndedLocalTime()) continue;
    window.StartTime = window.StartTime - offset;
    window.EndTime = window.EndTime - offset;
    // The season's end is in UTC, so this cut must follow the conversion.
    if (kind->RequiresSeasonActive()) window.EndTime = MakeEndTimeSeasonSafe(window.EndTime);
    if (event.useLocalTime || window.EndTime > events->Data().lastEndedUtcTime()) games.push_back(window);
  }
  return games;
}

// A round keeps its end, and so does an event whose start has changed too: it is another one.
DateTime LiveOpsEventSchedules::FindEndOf(const model::BaseLiveOpsEventTO& running) {
  const BaseLiveOpsEventTemplate& event = *running.game();
  const LiveOpsEventKind& kind = *FindLiveOpsEventKind(&event);
  const TimeSpan offset = OffsetOf(event);
  const bool isInRounds = kind.RoundOf(event) > TimeSpan();
  // The stored start is in UTC. If the player's offset goes from two hours to one, the starts
  // differ by an hour, and the event keeps its stored end.
  if (isInRounds || running.startTime() != event.startTime() - offset) return running.endTime();
  const DateTime end = event.endTime() - offset;
  if (!kind.RequiresSeasonActive()) return end;
  return seasons->ActiveSeason() ? MakeEndTimeSeasonSafe(end) : running.endTime();
}

// With another start it is another event.
bool LiveOpsEventSchedules::HasEnded(const BaseLiveOpsEventTemplate& event) const {
  for (const model::LiveOpsEndedEventTO& ended : events->Data().endedEvents)
    if (ended.game_id == event.id && ended.startTime() == event.startTime()) return true;
  return false;
}

// An event that was cut short by the end of a season may begin again in a later one. Its row can have another start by
// now, so the player's own start is stored.
void LiveOpsEventSchedules::Cmd_RememberEnded(const model::BaseLiveOpsEventTO& ended) {
  const BaseLiveOpsEventTemplate& event = *ended.game();
  if (FindLiveOpsEventKind(&event)->RoundOf(event) > TimeSpan() || IsCutShort(ended)) return;
  auto record = New<model::LiveOpsEndedEventTO>(event.Root());
  record->game_id = event.id;
  // Back to the row's clock, because HasEnded compares it with the row's start without an offset.
  record->set_startTime(ended.startTime() + OffsetOf(event));
  auto& remembered = events->Data().endedEvents;
  remembered.Add(record);
  while (remembered.size() > kRememberedEvents) remembered.RemoveAt(0);
}

bool LiveOpsEventSchedules::IsCutShort(const model::BaseLiveOpsEventTO& ended) const {
  const BaseLiveOpsEventTemplate& event = *ended.game();
  if (!FindLiveOpsEventKind(&event)->RequiresSeasonActive() || event.endTime() - OffsetOf(event) <= ended.endTime())
    return false;
  // The schedule treats a season's end as outside the season, so the search goes one millisecond
  // back to find the season that ended at that moment.
  const LiveOpsSeasonTemplate* season = seasons->FindSeasonAtTime(ended.endTime() - TimeSpan::FromMilliseconds(1));
  return season && season->endTime() == ended.endTime();
}

bool LiveOpsEventSchedules::TryGetStartEndTime(const BaseLiveOpsEventTemplate& event, const LiveOpsEventKind& kind,
                                               DateTime utcOrLocalTimeNow, LiveOpsEventStartAndEnd& window) {
  for (config::RequirementTemplate* requirement : {kind.Requirement(*gameConfig), kind.RequirementOf(event)})
    if (!requirements->IsRequirementsMet(requirement)) return false;
  const TimeSpan length = kind.RoundOf(event);
  // Leaves the row's own window in place, and keeps a zero length out of the division below.
  if (length == TimeSpan()) return true;
  // The division drops the fraction; the caller has checked that now is not before the start. With
  // a start on Monday 00:00, rounds of 24 hours and now on Wednesday 15:00, 63 / 24 gives round 2,
  // from Wednesday 00:00 to Thursday 00:00.
  const std::int64_t round = (utcOrLocalTimeNow - event.startTime()).Ticks() / length.Ticks();
  window.StartTime = event.startTime() + TimeSpan::FromTicks(round * length.Ticks());
  window.EndTime = window.StartTime + length;  // the last round has the same length as the others
  return true;
}

// An event may continue in the next season, but not between two seasons.
DateTime LiveOpsEventSchedules::MakeEndTimeSeasonSafe(DateTime utcEndTime) {
  const LiveOpsSeasonTemplate* season = seasons->ActiveSeason();
  if (!season || season->endTime() >= utcEndTime) return utcEndTime;
  // If the season ends on day 10, the next on day 40 and the event on day 20, the result is day
  // 20. Without a next season it is day 10.
  const LiveOpsSeasonTemplate* next = seasons->FindSeasonAtTime(season->endTime() + TimeSpan::FromMilliseconds(1000));
  return next ? std::min(next->endTime(), utcEndTime) : season->endTime();
}

}  // namespace lumaro::logic
