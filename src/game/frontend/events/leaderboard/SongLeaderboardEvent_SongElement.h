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
class LiveOpsLeaderboardEventsFrontEnd;
class SongInfoElement;
class UIButton;

// A song of a segment: a tap lets it be heard. While the segment is open the player joins with it, or buys it first.
class SongLeaderboardEvent_SongElement final : public Component {
 public:
  void Populate(logic::LiveOpsLeaderboardEvent& game, const liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet& set,
                bool canJoin);

  void OnInjected() override;

 private:
  Inject<AppMusicSelector> appMusicSelector;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveOpsLeaderboardEventsFrontEnd> leaderboardEventsFrontEnd;
  Inject<logic::UserBeatmaps> beatmaps;
  Ref<SongInfoElement> songElement;
  Ref<UIButton> joinBtn, previewBtn, buySongBtn;
  Ref<CostElement> cost;
  Ref<logic::LiveOpsLeaderboardEvent> leaderboardEvent;
  Ptr<config::BeatmapTemplate> beatmap;

 public:
  using Self = SongLeaderboardEvent_SongElement;
  using Authored =
      Fields<Component, &Self::songElement, &Self::joinBtn, &Self::previewBtn, &Self::buySongBtn, &Self::cost>;
};

}  // namespace lumaro
