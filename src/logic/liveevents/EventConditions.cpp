#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/EventKinds.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/requirements/ComparisonUtils.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

// Without an event, only the value "any" matches.
static bool MatchesWithEvent(YesNoAny expected, const LiveOpsEvent* event, bool actual) {
  return expected == YesNoAny::Any || (event && ComparisonUtils::Matches(expected, actual));
}

static Answer CheckLiveOpsEvent(const Question& ask, const config::RequireLiveOpsEvent& item) {
  const auto& events = ask.Ask<UserLiveOpsEvents>().ActiveEvents();
  const bool canProgress = AnyOf(events, [](const Ref<LiveOpsEvent>& event) { return event->CanPlayMore(); });
  return ComparisonUtils::Matches(item.hasAnyEvent, !events.empty()) &&
         ComparisonUtils::Matches(item.featureEnabled, ask.Ask<FeatureFlags>().LiveOpsEventsEnabled()) &&
         ComparisonUtils::Matches(item.canProgress, canProgress);
}

static Answer CheckSongShuffle(const Question& ask, const config::RequireEvent_SongShuffle& item) {
  const auto* event = ask.Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsSongShuffleEvent>();
  if (!ComparisonUtils::Matches(item.requiresActive, event != nullptr)) return false;
  return !event || ComparisonUtils::Compare(item.numAttemptsComparison, event->NumAttemptsDone(), item.numAttempts);
}

static Answer CheckTotaliser(const Question& ask, const config::RequireEvent_Totaliser& item) {
  const auto* event = ask.Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsTotaliserEvent>();
  return ComparisonUtils::Matches(item.requiresActive, event != nullptr) &&
         MatchesWithEvent(item.requiresSongsToPlay, event, event && event->CanPlayMore());
}

static bool IsWaitingForNextSegment(const LiveOpsLeaderboardEvent& event) {
  const int joined = event.Data().leaderboardSegmentIndex;
  return event.Data().leaderboardEnded && joined == event.GetSegmentIndexNow() &&
         joined <= std::ssize(event.Template().segments);
}

static bool MatchesOwnership(const Question& ask, config::LeaderboardEventSongOwnershipStatus wanted,
                             const BeatmapTemplate* song) {
  using enum config::LeaderboardEventSongOwnershipStatus;
  return wanted == Any || (wanted == Owned) == ask.Ask<UserBeatmaps>().IsOwned(song);
}

// The shop offers the box of the oldest running contest.
static bool IsBundleBoxAvailable(const Question& ask) {
  for (const Ref<LiveOpsEvent>& event : ask.Ask<UserLiveOpsEvents>().ActiveEvents())
    if (const auto* contest = dynamic_cast<const LiveOpsLeaderboardEvent*>(event.get()))
      return ask.Ask<LeaderboardEventBundleBoxSystem>().HasEligibleSongsToGive(contest->Template());
  return false;
}

static Answer CheckSongLeaderboard(const Question& ask, const config::RequireEvent_SongLeaderboard& item) {
  const auto* event = ask.Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsLeaderboardEvent>();
  if (!ComparisonUtils::Matches(item.requiresActive, event != nullptr)) return false;
  const bool canSpin = event && event->GachaClaimTicketsLeft() >= event->TicketsRequiredPerPull();
  if (!MatchesWithEvent(item.hasClaimableSpins, event, canSpin)) return false;
  if (!MatchesWithEvent(item.inActiveLeaderboard, event, event && event->InAnActiveLeaderboard())) return false;
  if (!MatchesWithEvent(item.waitingForNextSegement, event, event && IsWaitingForNextSegment(*event))) return false;

  const LiveOpsLeaderboardEvent::Segment* segment = event ? event->GetSegmentNow() : nullptr;
  const int songs = segment ? int(segment->beatmaps.size()) : 0;
  if (!ComparisonUtils::Compare(item.numSongsComparison, songs, item.numSongsInSegment)) return false;
  if (songs > 0 && !MatchesOwnership(ask, item.songOneOwnershipStatus, segment->beatmaps[0].beatmap())) return false;
  if (songs > 1 && !MatchesOwnership(ask, item.songTwoOwnershipStatus, segment->beatmaps[1].beatmap())) return false;
  return !item.requireBundleBoxAvailable || IsBundleBoxAvailable(ask);
}

std::span<const Condition> EventConditions() {
  static constexpr Condition kConditions[] = {
      On<CheckLiveOpsEvent>(),
      On<CheckSongShuffle>(),
      On<CheckTotaliser>(),
      On<CheckSongLeaderboard>(),
  };
  return kConditions;
}

}  // namespace lumaro::logic
