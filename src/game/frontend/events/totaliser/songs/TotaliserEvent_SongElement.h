#pragma once
#include "engine/scene/Component.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
class UserBeatmaps;
}  // namespace logic
class AppMusicSelector;
class EngineFactory;
class LiveOpsTotaliserEventsFrontEnd;
class SongInfoElement;
class SongRow;
class UIButton;

// A song of a totaliser in its list: a tap lets it be heard; it can be played, or swapped for another.
class TotaliserEvent_SongElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, config::BeatmapTemplate& song, Callback<> onSwapped);
  void SetPlayedBeatmap(const config::BeatmapTemplate& song);  // it has no buttons then

  void OnInjected() override;

 private:
  void Show(const config::BeatmapTemplate& song, bool played);
  Task<> OfferSwap();

  Inject<AppMusicSelector> appMusicSelector;
  Inject<EngineFactory> engineFactory;
  Inject<ICoroutineRunner> runner;
  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Ref<SongInfoElement> songElement;
  Ref<SongRow> row;
  Ref<UIButton> playBtn, previewBtn, rerollBtn;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  Ptr<config::BeatmapTemplate> beatmap;
  Callback<> swapped;

 public:
  using Self = TotaliserEvent_SongElement;
  using Authored =
      Fields<Component, &Self::songElement, &Self::row, &Self::playBtn, &Self::previewBtn, &Self::rerollBtn>;
};

}  // namespace lumaro
