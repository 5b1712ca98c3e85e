#pragma once
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"
#include "model/config/beatmaps.h"
#include "model/liveopseventconfig.h"

namespace lumaro::logic {
class LeaderboardEventBundleBoxSystem;
}

namespace lumaro {

class EngineFactory;

// Offers the box of a leaderboard event's songs, and knows meanwhile which of them the player is after.
class LeaderboardEventBundleClientSystem final : public Object {
 public:
  using EventTemplate = liveopseventconfig::LiveOpsLeaderboardEventTemplate;
  // `intended` may be missing
  void ShowBox(Ptr<EventTemplate> ofEvent, Ptr<config::BeatmapTemplate> intended, Callback<> onClosed,
               Callback<> whenIntendedRewardGiven = {});

  // While it is shown.
  EventTemplate* Event() const { return event.get(); }
  config::BeatmapTemplate* IntendedBeatmap() const { return intendedBeatmap.get(); }
  const Callback<>& OnIntendedRewardGiven() const { return onIntendedRewardGiven; }  // for after its reveal

 private:
  Inject<EngineFactory> engineFactory;
  Inject<logic::LeaderboardEventBundleBoxSystem> boxes;
  Ptr<EventTemplate> event;
  Ptr<config::BeatmapTemplate> intendedBeatmap;
  Callback<> onIntendedRewardGiven;
};

}  // namespace lumaro
