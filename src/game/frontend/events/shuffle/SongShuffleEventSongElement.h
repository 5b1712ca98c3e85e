#pragma once
#include "data/Ptr.h"
#include "engine/scene/Component.h"
#include "model/config/beatmaps.h"

namespace lumaro {

class PaintedSongXpBonusElement;

namespace logic {
class LiveOpsSongShuffleEvent;
class UserBeatmaps;
}  // namespace logic
class AppMusicSelector;
class Face;
class LiveOpsEventsFrontEnd;
class SongInfoElement;
class SongRow;
class UIButton;

// One song of a shuffle: how well the player knows it, and how much more it pays.
class SongShuffleEventSongElement final : public Component {
 public:
  // once the event is over, without its button
  void Setup(logic::LiveOpsSongShuffleEvent& event, config::BeatmapTemplate& song);

  void OnInjected() override;

 private:
  Inject<AppMusicSelector> appMusicSelector;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Ref<SongInfoElement> songInfoElement;
  Ref<SongRow> row;
  Ref<PaintedSongXpBonusElement> xpBonusElement;
  Ref<UIButton> playButton, previewButton;
  Ref<logic::LiveOpsSongShuffleEvent> liveOpsSongShuffleEvent;
  Ptr<config::BeatmapTemplate> beatmapTemplate;

 public:
  using Self = SongShuffleEventSongElement;
  using Authored = Fields<Component, &Self::songInfoElement, &Self::row, &Self::xpBonusElement, &Self::playButton,
                          &Self::previewButton>;
};

}  // namespace lumaro
