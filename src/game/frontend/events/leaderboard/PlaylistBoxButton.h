#pragma once
#include "game/frontend/shop/LeaderboardEventBundleClientSystem.h"
#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"

namespace lumaro {

class CostElement;

// Offers a box with the songs of a leaderboard event, and shows its price. Hidden when the player owns all of these
// songs.
class PlaylistBoxButton final : public Component {
 public:
  using EventTemplate = LeaderboardEventBundleClientSystem::EventTemplate;

  // `onIntendedGiven` is called when the box has given `intendedSong`.
  void UpdateBuyGachaState(const EventTemplate& ofEvent, Ptr<config::BeatmapTemplate> intendedSong = {},
                           Callback<> onIntendedGiven = {});
  void OnInjected() override;

 private:
  void Refresh();
  bool HasButtonBesideSong() const;

  Inject<LeaderboardEventBundleClientSystem> bundleClient;
  Inject<logic::LeaderboardEventBundleBoxSystem> boxes;
  Inject<logic::UserLiveOpsEvents> events;
  Inject<logic::VantorTime> time;
  Ref<UIButton> unlockViaGachaBtn;
  Ref<CostElement> unlockViaGachaBtnCostElement;
  // Both can be null. The first one replaces the button if the box is free and a song beside it can be opened.
  Ref<SceneObject> giftNotice, offerNotice;
  Ptr<EventTemplate> event;
  Ptr<config::BeatmapTemplate> intended;
  Callback<> whenIntendedGiven;

 public:
  using Self = PlaylistBoxButton;
  using Authored = Fields<Component, &Self::unlockViaGachaBtn, &Self::unlockViaGachaBtnCostElement, &Self::giftNotice,
                          &Self::offerNotice>;
};

}  // namespace lumaro
