#pragma once
#include "data/Ptr.h"
#include "engine/scene/RectTransform.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class LiveOpsSongShuffleEvent;
class UserBeatmaps;
class UserSeasons;
}  // namespace logic
class CostElement;
class FlowMultiToggle;
class LiveOpsEventsFrontEnd;
class PaintedSongXpBonusElement;
class SongBestScoreElement;
class SongInfoElement;
class UIButton;

// One song of a song shuffle event. Shows the player's score on it, or how many times the normal season points it
// gives. States: "ShowPlay", "ShowScore", "ShowXpMultiplier", "ShowXpGained", "Inactive".
class SongShuffleEventSongElement final : public Component {
 public:
  enum class Info { Score, XpMultiplier };

  void Setup(logic::LiveOpsSongShuffleEvent& event, config::BeatmapTemplate& song, Info info,
             Callback<config::BeatmapTemplate&> onPreview);
  // Used when the player returns from a song: shows the points that this song gave, or nothing.
  void SetupForAnimation(bool active, int xpGained);
  void SetFtueUiElementId(const std::string& id);  // sets the id of the play button, but only the first time

  config::BeatmapTemplate* Beatmap() const { return beatmapTemplate.get(); }
  RectTransform* XpSourceRect() const;

  void OnInjected() override;

 private:
  void UpdateScore();

  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserSeasons> userSeasons;
  Ref<FlowMultiToggle> states;
  Ref<SongInfoElement> songInfoElement;
  Ref<SongBestScoreElement> scoreElement;
  Ref<PaintedSongXpBonusElement> xpBonusElement;
  Ref<CostElement> costElement;  // shows the points that the song gave
  Ref<UIButton> playButton, previewButton;
  Ref<logic::LiveOpsSongShuffleEvent> liveOpsSongShuffleEvent;
  Ptr<config::BeatmapTemplate> beatmapTemplate;
  Callback<config::BeatmapTemplate&> preview;
  bool hasFtueId = false;

 public:
  using Self = SongShuffleEventSongElement;
  using Authored = Fields<Component, &Self::states, &Self::songInfoElement, &Self::scoreElement, &Self::xpBonusElement,
                          &Self::costElement, &Self::playButton, &Self::previewButton>;
};

}  // namespace lumaro
