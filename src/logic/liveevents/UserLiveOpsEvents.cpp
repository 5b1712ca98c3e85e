/*
 * Keeps the player's running live events: it turns saved records into event objects, finds them
 * for other code and prepares them when a session starts. The objects are built on first use and
 * cached beside the records, so adding or removing an event must change both. Reached but
 * unclaimed totaliser rewards can be stored as owed and are paid at the next session start, unless
 * a claim drops them first. That start has a fixed order: drop unusable records, rebuild the
 * objects, take over changed ends, pay what is owed, then start the session of each event.
 */
#include "logic/liveevents/UserLiveOpsEvents.h"

#include "data/ProtoInput.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/profile/UserRoosters.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

// An author may have used the event's id for another kind of event.
static bool IsOfOtherKind(const model::BaseLiveOpsEventTO& record, const LiveOpsEventKind* kind) {
  // Compares the addresses of the type descriptors, not their contents. A null kind gives false,
  // so callers deal with unknown kinds themselves.
  return kind && &kind->DataType() != &record.Type();
}

Ref<LiveOpsEvent> UserLiveOpsEvents::CreateEvent(model::BaseLiveOpsEventTO& record) {
  const LiveOpsEventKind* kind = FindLiveOpsEventKind(record.game());
  if (!kind || IsOfOtherKind(record, kind)) return nullptr;
  Ref<LiveOpsEvent> event = kind->Create(*container);
  event->SetBaseData(record);
  return event;
}

const std::vector<Ref<LiveOpsEvent>>& UserLiveOpsEvents::ActiveEvents() {
  static const std::vector<Ref<LiveOpsEvent>> kNone;
  if (!featureFlags->LiveOpsEventsEnabled()) return kNone;
  // Built on first use and again after a session start has reset it. Records for which
  // CreateEvent() returns null are left out, so this list can be shorter than the saved one.
  if (!activeEvents) {
    std::vector<Ref<LiveOpsEvent>> created;
    for (model::BaseLiveOpsEventTO& record : Data().activeEvents)
      if (Ref<LiveOpsEvent> event = CreateEvent(record)) created.push_back(event);
    activeEvents = std::move(created);
  }
  return *activeEvents;
}

LiveOpsEvent* UserLiveOpsEvents::Find(const BaseLiveOpsEventTemplate* event) {
  // Searches from the back, so the event added last wins if two share an id. A null template
  // matches nothing.
  for (const Ref<LiveOpsEvent>& active : ActiveEvents() | std::views::reverse)
    if (event && active->BaseData().game_id == event->id) return active.get();
  return nullptr;
}

LiveOpsEvent& UserLiveOpsEvents::Cmd_Add(Ptr<model::BaseLiveOpsEventTO> record) {
  // Builds the cache before the record is saved. Built afterwards, it would already have an object
  // for this record, and the push_back below would add a second one.
  ActiveEvents();
  Data().activeEvents.Add(record);
  activeEvents->push_back(CreateEvent(*record));
  return *activeEvents->back();
}

// Takes the reference by value, so the event stays alive and comparable while its own entry is
// erased from the cache.
void UserLiveOpsEvents::Cmd_Remove(Ref<LiveOpsEvent> event) {
  Data().activeEvents.Remove(event->BaseData());
  std::erase(*activeEvents, event);
}

void UserLiveOpsEvents::Cmd_OnSessionStarted() {
  auto& records = Data().activeEvents;
  // Runs backwards, because RemoveAt shifts only the records behind the index, which have been
  // checked already.
  for (std::size_t i = records.size(); i-- > 0;) {
    const LiveOpsEventKind* kind = FindLiveOpsEventKind(records[i].game());
    // A record goes if its template is gone, its type no longer fits or its feature is off. One
    // with a template of unknown kind stays saved but gets no object.
    if (!records[i].game() || IsOfOtherKind(records[i], kind) || (kind && !kind->FeatureFlagEnabled(*featureFlags)))
      records.RemoveAt(i);
  }
  // The cached objects may belong to records that were just removed, so they are built again from
  // what is left.
  activeEvents.reset();
  for (const Ref<LiveOpsEvent>& event : ActiveEvents()) TakeChangedEnd(*event);
  GiveOwedRewards();  // before the events follow what authors have moved
  for (const Ref<LiveOpsEvent>& event : ActiveEvents()) event->Cmd_SessionStarted();
}

// The badges contain the event's end.
void UserLiveOpsEvents::TakeChangedEnd(LiveOpsEvent& event) {
  const DateTime end = container->Resolve<LiveOpsEventSchedules>()->FindEndOf(event.BaseData());
  if (end == event.EventEndTime()) return;
  // Both queries must be made while the event still has its old end; after set_endTime they would
  // no longer match the badges already stored.
  roosters->Cmd_MarkSeen(event.GetStartedRoosterQuery());
  roosters->Cmd_MarkSeen(event.GetCompleteNotSeenRoosterQuery());
  event.BaseData().set_endTime(end);
}

void UserLiveOpsEvents::Cmd_SanitiseRoosters() {
  std::vector<RoosterQuery> valid;
  for (const Ref<LiveOpsEvent>& event : ActiveEvents()) valid.push_back(event->GetCompleteNotSeenRoosterQuery());
  roosters->Cmd_SanitiseRoosters(LiveOpsEvent::GetAnyCompleteNotSeenRoosterWildcardQuery(), valid);
}

void UserLiveOpsEvents::Cmd_AddSongToRecentReroll(const config::BeatmapTemplate& song) {
  auto& recent = Data().recentBeatmapRolls_id;
  recent.push_back(song.id);
  // Keeps the newest songs, which are at the back: with a limit of 3, a fourth song pushes out the
  // first. A missing setting or a negative limit counts as 0 and empties the list.
  std::size_t kept = std::size_t(
      std::max(0, gameConfig->LiveOpsEventSettings ? gameConfig->LiveOpsEventSettings->recentSongsHistoryCount : 0));
  if (recent.size() > kept) recent.erase(recent.begin(), recent.end() - std::ptrdiff_t(kept));
}

// ---- Totalisers

void UserLiveOpsEvents::Cmd_OweReachedRewards(const LiveOpsTotaliserEvent& event) {
  for (const int index : event.Progress().FindIndexes(TotaliserProgress::CollectionState::Collectable)) {
    const config::BaseRewardTemplate* reward = event.Progress().GetRewardAtIndex(index);
    // Skips what is already owed, so repeated calls do not make the player receive a reward twice.
    if (!reward || FindOwedReward(event, index)) continue;
    auto owed = New<model::LiveOpsOwedRewardTO>(Data().Root());
    owed->game_id = event.BaseData().game_id;
    owed->rewardIndex = std::uint32_t(index);
    // A deep copy, so the debt keeps its content even if the event's rewards are changed or
    // removed later.
    owed->reward = DeepCopy(*reward);
    Data().owedRewards.Add(owed);
  }
}

// Call this when a reward is claimed. An owed record left behind would be paid out at the next
// session start as well.
void UserLiveOpsEvents::Cmd_OnRewardClaimed(const LiveOpsTotaliserEvent& event, int rewardIndex) {
  if (const auto* owed = FindOwedReward(event, rewardIndex)) Data().owedRewards.Remove(*owed);
}

model::LiveOpsOwedRewardTO* UserLiveOpsEvents::FindOwedReward(const LiveOpsTotaliserEvent& event, int index) {
  for (model::LiveOpsOwedRewardTO& owed : Data().owedRewards)
    if (owed.game_id == event.BaseData().game_id && owed.rewardIndex == std::uint32_t(index)) return &owed;
  return nullptr;
}

void UserLiveOpsEvents::GiveOwedRewards() {
  auto& rewardSystem = *container->Resolve<IRewardSystem>();
  // Empties the saved list before anything is given, so no debt is left to be paid again.
  for (const model::LiveOpsOwedRewardTO& owed : std::exchange(Data().owedRewards, {})) {
    // If the event is still running, its reward is marked as claimed too, or the player could
    // claim it again. The index still refers to the old row, so this has to happen before
    // Cmd_SessionStarted().
    if (const auto* event = FindTyped<LiveOpsTotaliserEvent>(owed.game()))
      event->Data().totaliserTO->collectedRewardIndexes.push_back(owed.rewardIndex);
    // Null means that there is nothing to give, and the debt then lapses.
    if (const Ptr<config::BaseRewardTemplate> given = rewardSystem.FindRewardToGive(*owed.reward))
      rewardSystem.AddRewardFromTemplate(given.get(), nullptr, nullptr, {}, RewardSource::TotaliserEventReward)
          ->CompleteForHome();
  }
}

LiveOpsTotaliserEvent* UserLiveOpsEvents::FindEventAutoAssociatedToBeatmap(const config::BeatmapTemplate* beatmap) {
  // If several totalisers have the song, the first in the list gets it.
  for (const Ref<LiveOpsEvent>& event : ActiveEvents())
    if (auto* totaliser = dynamic_cast<LiveOpsTotaliserEvent*>(event.get());
        totaliser && totaliser->IsBeatmapActive(beatmap))
      return totaliser;
  return nullptr;
}

std::vector<config::BeatmapTemplate*> UserLiveOpsEvents::FindBeatmapsToOfferInShuffle(VexorRandom& random) {
  std::vector<config::BeatmapTemplate*> offered;
  // Each totaliser rolls once and offers all of its playable songs or none. A song that two of
  // them share is listed twice.
  for (const Ref<LiveOpsEvent>& event : ActiveEvents())
    if (auto* totaliser = dynamic_cast<LiveOpsTotaliserEvent*>(event.get());
        totaliser && random.Chance(totaliser->ShufflePlayPickChance()))
      for (config::BeatmapTemplate* song : totaliser->GetPlayableBeatmaps()) offered.push_back(song);
  return offered;
}

void UserLiveOpsEvents::PopulateFullBalanceAnalytics(VexorAnalyticEvent& event) {
  if (auto* totaliser = FindAnyTyped<LiveOpsTotaliserEvent>()) totaliser->AddBalanceAnalytics(event);
}

}  // namespace lumaro::logic
