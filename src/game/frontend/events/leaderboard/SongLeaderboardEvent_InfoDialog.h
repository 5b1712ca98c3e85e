#pragma once
#include "game/frontend/events/EventDialog.h"
#include "game/frontend/shop/songs/ShopSongListSongElement.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
class LeaderboardEventBundleBoxSystem;
class LiveOpsLeaderboardEvent;
class VantorTime;
}  // namespace logic
class AppMusicSelector;
class EngineFactory;
class FlowMultiToggle;
class LeaderboardEventBundleClientSystem;
class LiveOpsLeaderboardEventsFrontEnd;
class SongCarouselView;
class TimeElement;
struct SongCarouselSetMusicEvent;

// One segment in the list of segments. States: "notstarted", "started", "played", "ended".
class SongLeaderboardEvent_InfoSongItem final : public Component {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& event, int index, Ref<IShopSongListElementProvider> songListProvider);
  void UpdateOwnedState();

  void OnUpdate() override;

 private:
  Inject<EngineFactory> engineFactory;
  Inject<logic::VantorTime> time;
  Ref<ShopSongListSongElement> songPrefab;
  Ref<TimeElement> timeElement;
  Ref<FlowMultiToggle> state;
  std::vector<Ref<ShopSongListSongElement>> songElements;
  Ref<IShopSongListElementProvider> provider;
  Ref<logic::LiveOpsLeaderboardEvent> game;
  int segmentIndex = 0;
  std::string_view shownState;

 public:
  using Self = SongLeaderboardEvent_InfoSongItem;
  using Authored = Fields<Component, &Self::songPrefab, &Self::timeElement, &Self::state>;
};

// Explains a leaderboard event and lists the songs of each segment. The songs play one after another. The
// segments that have ended come last.
class SongLeaderboardEvent_InfoDialog final : public EventDialog, public IShopSongListElementProvider {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

  void SongPreviewClicked(config::BeatmapTemplate& beatmap) override;
  config::BeatmapTemplate* GetCurrentBeatmapPlaying() const override;
  void OnInjected() override;

 private:
  logic::LiveOpsLeaderboardEvent& Game() const;
  bool HasBoxToShow() const;
  void OnBoxClosed();

  Inject<AppMusicSelector> appMusicSelector;
  Inject<LeaderboardEventBundleClientSystem> bundleClient;
  Inject<LiveOpsLeaderboardEventsFrontEnd> frontEnd;
  Inject<Signal<ShopSongListChangedEvent>> songListChanged;
  Inject<Signal<SongCarouselSetMusicEvent>> songCarouselSetMusicEvent;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::LeaderboardEventBundleBoxSystem> boxes;
  Inject<logic::VantorTime> time;
  Ref<SongLeaderboardEvent_InfoSongItem> itemPrefab;
  Ref<UIButton> rewardsBtn, viewBoxButton;
  Ref<SongCarouselView> carouselView;  // can be null
  Ptr<config::BeatmapTemplate> previewingBeatmap;
  std::vector<Ref<SongLeaderboardEvent_InfoSongItem>> items;

 public:
  using Self = SongLeaderboardEvent_InfoDialog;
  using Authored = Fields<EventDialog, &Self::itemPrefab, &Self::rewardsBtn, &Self::viewBoxButton, &Self::carouselView>;
};

}  // namespace lumaro
