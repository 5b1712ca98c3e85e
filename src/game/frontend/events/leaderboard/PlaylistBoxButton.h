#pragma once
#include "game/frontend/shop/LeaderboardEventBundleClientSystem.h"
#include "logic/offers/LeaderboardEventBundleBoxSystem.h"

namespace lumaro {

class CostElement;

// Offers the box with a leaderboard event's songs, at its price, while the player lacks any of them.
class PlaylistBoxButton final : public Component {
 public:
  using EventTemplate = LeaderboardEventBundleClientSystem::EventTemplate;

  // With a song it calls back when the player has got just that one.
  void UpdateBuyGachaState(const EventTemplate& ofEvent, Ptr<config::BeatmapTemplate> intendedSong = {},
                           Callback<> onIntendedGiven = {});
  void OnInjected() override;

 private:
  void Refresh();

  Inject<LeaderboardEventBundleClientSystem> bundleClient;
  Inject<logic::LeaderboardEventBundleBoxSystem> boxes;
  Ref<UIButton> unlockViaGachaBtn;
  Ref<CostElement> unlockViaGachaBtnCostElement;
  Ptr<EventTemplate> event;
  Ptr<config::BeatmapTemplate> intended;
  Callback<> whenIntendedGiven;

 public:
  using Self = PlaylistBoxButton;
  using Authored = Fields<Component, &Self::unlockViaGachaBtn, &Self::unlockViaGachaBtnCostElement>;
};

}  // namespace lumaro
