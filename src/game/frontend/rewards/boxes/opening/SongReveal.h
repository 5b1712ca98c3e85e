#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class AppMusicSelector;
class BeatmapInstance;
class GachaBoxOpeningSequence;
class MusicPlayer;
class NoxAudio;
class OpeningTempo;
class PaperFlakes;
class SongInfoElement;
class SwayText;

// Presents a song that the player has won. Its cover rises out of the box and grows until it fills the background, as
// on the home screen. Then the song's name appears and its music starts.
class SongReveal final : public UIElement {
 public:
  Task<> Show(Ptr<config::BeatmapTemplate> beatmap, bool wasWishedFor);
  // Shows only the song's colours, name and music, while the player chooses between several songs.
  void Preview(const Ptr<config::BeatmapTemplate>& beatmap, bool wasWishedFor = false);
  Task<> Leave();
  void Hide();                                                                      // without animation
  config::BeatmapTemplate* CurrentBeatmap() const { return currentBeatmap.get(); }  // null: none is shown

 private:
  Task<> RaiseCover();
  Task<> WaitForMusic(Ptr<config::BeatmapTemplate> beatmap);
  void StepIntoCover();

  Inject<AppMusicSelector> appMusicSelector;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<config::GameConfig> gameConfig;
  Inject<MusicPlayer> musicPlayer;
  Inject<NoxAudio> audio{optional};
  Ref<OpeningTempo> tempo;
  Ref<GachaBoxOpeningSequence> box;
  Ref<SongInfoElement> songInfoElement;
  Ref<CanvasGroup> cover, words;
  Ref<CanvasGroup> songLight;  // only active while it is visible, because it would first show the song before
  Ref<PaperFlakes> flakes;
  Ref<SwayText> kindOfSong;
  Ptr<config::BeatmapTemplate> currentBeatmap;

 public:
  using Self = SongReveal;
  using Authored = Fields<UIElement, &Self::tempo, &Self::box, &Self::songInfoElement, &Self::cover, &Self::songLight,
                          &Self::words, &Self::flakes, &Self::kindOfSong>;
};

}  // namespace lumaro
