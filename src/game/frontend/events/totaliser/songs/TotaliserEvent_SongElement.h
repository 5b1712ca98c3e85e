#pragma once
#include "engine/scene/Component.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

namespace logic {
class HardGates;
class LiveOpsTotaliserEvent;
class UserBeatmaps;
}  // namespace logic
class AppMusicSelector;
class FlowMotion;
class FlowMultiToggle;
class LiveOpsTotaliserEventsFrontEnd;
class NoxAudio;
class SongInfoElement;
class SongRow;
class UIButton;

// A song of a totaliser in its list: a tap lets it be heard; it can be played, or swapped for another. States:
// "notPlayed", "played", "hardGated", "unlimitedPlay".
class TotaliserEvent_SongElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, config::BeatmapTemplate& song, Callback<> onSwapped);
  void SetPlayedBeatmap(const config::BeatmapTemplate& song);  // it has no buttons then
  void PlayRefreshed();                                        // after the player has paid for other songs

  void OnInjected() override;

 private:
  void Show(const config::BeatmapTemplate& song, bool played);
  void ShowPreview();
  void OnSwapped();

  Inject<AppMusicSelector> appMusicSelector;
  Inject<ICoroutineRunner> runner;
  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<NoxAudio> noxAudio;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::HardGates> hardGates;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Ref<FlowMultiToggle> state;
  Ref<SongInfoElement> songElement;
  Ref<SongRow> row;
  Ref<UIButton> playBtn, previewBtn, rerollBtn;
  Ref<FlowMotion> swappedAni, allSongsRefreshedAni;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  Ptr<config::BeatmapTemplate> beatmap;
  Callback<> swapped;

 public:
  using Self = TotaliserEvent_SongElement;
  using Authored = Fields<Component, &Self::songElement, &Self::row, &Self::state, &Self::playBtn, &Self::previewBtn,
                          &Self::rerollBtn, &Self::swappedAni, &Self::allSongsRefreshedAni>;
};

}  // namespace lumaro
