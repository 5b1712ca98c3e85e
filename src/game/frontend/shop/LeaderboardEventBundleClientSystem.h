#pragma once
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.h"
#include "model/liveopseventconfig.h"

namespace lumaro::logic {
class LeaderboardEventBundleBoxSystem;
class LeaderboardPurchases;
}  // namespace lumaro::logic

namespace lumaro {

class EngineFactory;
class GachaBoxOpener;

// Offers a box with the songs of a leaderboard event. While the dialog is open, it knows which song the player wants.
class LeaderboardEventBundleClientSystem final : public Object {
 public:
  using EventTemplate = liveopseventconfig::LiveOpsLeaderboardEventTemplate;
  // `intended` can be null.
  void ShowBox(Ptr<EventTemplate> ofEvent, Ptr<config::BeatmapTemplate> intended, Callback<> onClosed,
               Callback<> whenIntendedRewardGiven = {});

  // Null unless the dialog is open.
  EventTemplate* Event() const { return event.get(); }
  config::BeatmapTemplate* IntendedBeatmap() const;
  // Called after the song has been presented.
  const Callback<>& OnIntendedRewardGiven() const { return onIntendedRewardGiven; }

 private:
  Inject<EngineFactory> engineFactory;
  Inject<GachaBoxOpener> boxOpener;
  Inject<logic::LeaderboardEventBundleBoxSystem> boxes;
  Inject<logic::LeaderboardPurchases> purchases;
  Ptr<EventTemplate> event;
  Callback<> onIntendedRewardGiven;
};

}  // namespace lumaro
