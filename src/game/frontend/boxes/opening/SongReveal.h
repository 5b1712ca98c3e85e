#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class AppMusicSelector;
class BeatmapInstance;
class GachaBoxOpeningSequence;
class NoxAudio;
class OpeningTempo;
class PaperFlakes;
class SongInfoElement;
class SwayText;

// A song that has been won. Its cover rises out of the box and grows until the player stands in its light, as he will
// at home; its name comes, and its music begins.
class SongReveal final : public UIElement {
 public:
  Task<> Show(Ptr<config::BeatmapTemplate> beatmap, bool wasWishedFor);
  // only its colours, name and music: one of several to choose from
  void Preview(const Ptr<config::BeatmapTemplate>& beatmap);
  Task<> Leave();
  void Hide();  // at once

 private:
  Task<> RaiseCover();
  void StepIntoCover();

  Inject<AppMusicSelector> appMusicSelector;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<config::GameConfig> gameConfig;
  Inject<NoxAudio> audio{optional};
  Ref<OpeningTempo> tempo;
  Ref<GachaBoxOpeningSequence> box;
  Ref<SongInfoElement> songInfoElement;
  Ref<CanvasGroup> cover, songLight, words;
  Ref<PaperFlakes> flakes;
  Ref<SwayText> kindOfSong;

 public:
  using Self = SongReveal;
  using Authored = Fields<UIElement, &Self::tempo, &Self::box, &Self::songInfoElement, &Self::cover, &Self::songLight,
                          &Self::words, &Self::flakes, &Self::kindOfSong>;
};

}  // namespace lumaro
