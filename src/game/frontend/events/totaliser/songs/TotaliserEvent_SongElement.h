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

// One song in a totaliser event's list. A tap plays its music. The player can start the song, or swap it for another
// one. States: "notPlayed", "played", "hardGated", "unlimitedPlay".
class TotaliserEvent_SongElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, config::BeatmapTemplate& song, Callback<> onSwapped);
  void SetPlayedBeatmap(const config::BeatmapTemplate& song);  // shows a played song, without buttons
  void PlayRefreshed();                                        // call it after the player has paid to replace all songs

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
  Ref<FlowMotion> swappedAni, allSongsRefreshedAni;  // both can be null
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  Ptr<config::BeatmapTemplate> beatmap;
  Callback<> swapped;

 public:
  using Self = TotaliserEvent_SongElement;
  using Authored = Fields<Component, &Self::songElement, &Self::row, &Self::state, &Self::playBtn, &Self::previewBtn,
                          &Self::rerollBtn, &Self::swappedAni, &Self::allSongsRefreshedAni>;
};

}  // namespace lumaro
