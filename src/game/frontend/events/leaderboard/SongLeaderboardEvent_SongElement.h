#pragma once
#include "engine/scene/Component.h"
#include "model/config/beatmaps.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class UserBeatmaps;
}  // namespace logic
class AppMusicSelector;
class CostElement;
class FlowMotion;
class FlowMultiToggle;
class LiveOpsLeaderboardEventsFrontEnd;
class PlaylistBoxButton;
class SongInfoElement;
class UIButton;

// One song of a segment. A tap plays its music. During the segment the player can join a room with the song, after
// getting the song by itself or in the box with all songs of the event. States: "owned", "notbuyable".
class SongLeaderboardEvent_SongElement final : public Component {
 public:
  using BeatmapSet = liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet;
  void Populate(logic::LiveOpsLeaderboardEvent& game, BeatmapSet& set, bool canJoin,
                Callback<config::BeatmapTemplate&> onPreview);

  void OnInjected() override;

 private:
  void UpdateState();
  Task<> BuySong();
  Task<> ShowBoughtSong();

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveOpsLeaderboardEventsFrontEnd> leaderboardEventsFrontEnd;
  Inject<logic::UserBeatmaps> beatmaps;
  Ref<FlowMultiToggle> state;
  Ref<SongInfoElement> songElement;
  Ref<UIButton> joinBtn, previewBtn, buySongBtn;
  Ref<CostElement> cost;
  Ref<PlaylistBoxButton> playlistBox;
  Ref<FlowMotion> songBoughtAni;  // can be null
  Ref<logic::LiveOpsLeaderboardEvent> leaderboardEvent;
  Ptr<BeatmapSet> beatmapSet;
  Ptr<config::BeatmapTemplate> beatmap;
  Callback<config::BeatmapTemplate&> preview;
  bool isOpen = false;

 public:
  using Self = SongLeaderboardEvent_SongElement;
  using Authored = Fields<Component, &Self::state, &Self::songElement, &Self::joinBtn, &Self::previewBtn,
                          &Self::buySongBtn, &Self::cost, &Self::playlistBox, &Self::songBoughtAni>;
};

}  // namespace lumaro
