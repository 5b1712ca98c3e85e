#pragma once
#include <ranges>
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/random/VexorRandom.h"
#include "model/vantor.model/events.h"

namespace lumaro::logic {

class LiveOpsTotaliserEvent;
class UserRoosters;

// The events that the player takes part in.
class UserLiveOpsEvents final : public BaseSubProfile<model::PlayerLiveOpsEventsTO> {
 public:
  // In the order of their start; empty while events are switched off.
  const std::vector<Ref<LiveOpsEvent>>& ActiveEvents();
  LiveOpsEvent* Find(const BaseLiveOpsEventTemplate* event);
  template <class TEvent> TEvent* FindTyped(const BaseLiveOpsEventTemplate* event) {
    return dynamic_cast<TEvent*>(Find(event));
  }
  template <class TEvent> TEvent* FindAnyTyped() {  // the latest one of that kind
    for (const Ref<LiveOpsEvent>& event : ActiveEvents() | std::views::reverse)
      if (auto* typed = dynamic_cast<TEvent*>(event.get())) return typed;
    return nullptr;
  }
  // Returns the event for which the song counts automatically.
  LiveOpsTotaliserEvent* FindEventAutoAssociatedToBeatmap(const config::BeatmapTemplate* beatmap);
  std::vector<config::BeatmapTemplate*> FindBeatmapsToOfferInShuffle(VexorRandom& random);

  std::vector<config::BeatmapTemplate*> RecentBeatmapRolls() { return Data().recentBeatmapRolls(); }
  // Remembers a song, so that events do not offer the same songs again and again.
  void Cmd_AddSongToRecentReroll(const config::BeatmapTemplate& song);

  // Remembers what the player has reached in a totaliser that loses its points to another one. The next session gives
  // it, because games of older versions do not give it here.
  void Cmd_OweReachedRewards(const LiveOpsTotaliserEvent& event);
  void Cmd_OnRewardClaimed(const LiveOpsTotaliserEvent& event, int rewardIndex);  // the player has reached it again

  LiveOpsEvent& Cmd_Add(Ptr<model::BaseLiveOpsEventTO> record);
  void Cmd_Remove(Ref<LiveOpsEvent> event);
  void Cmd_OnSessionStarted();  // removes events that are no longer in the game
  void Cmd_SanitiseRoosters();
  void PopulateFullBalanceAnalytics(VexorAnalyticEvent& event);

 private:
  Ref<LiveOpsEvent> CreateEvent(model::BaseLiveOpsEventTO& record);  // null for an unknown kind
  void TakeChangedEnd(LiveOpsEvent& event);
  model::LiveOpsOwedRewardTO* FindOwedReward(const LiveOpsTotaliserEvent& event, int index);
  void GiveOwedRewards();

  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<UserRoosters> roosters;
  std::optional<std::vector<Ref<LiveOpsEvent>>> activeEvents;
};

}  // namespace lumaro::logic
