#pragma once
#include "game/frontend/songinfo/carousel/SongCarouselModel.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro {

class AppMusicSelector;
class MusicPlayerPlaybackTime;
class SongBackgroundElement;
class SongCarouselBehaviourBase;
class UIScreen;

// Presents several songs one after another, each with its music. Its SongCarouselBehaviourBase decides how the songs
// move. When it closes, the owner must start the menu music again.
//   carousel->Setup(bundle.Songs());
class SongCarouselView final : public UIElement {
 public:
  using Beatmaps = std::vector<Ptr<config::BeatmapTemplate>>;
  void Setup(Beatmaps beatmaps, Callback<config::BeatmapTemplate*> onSongChanged = {});
  void Clear() { Setup({}); }

  config::BeatmapTemplate* CurrentBeatmap() const;  // null if there are no songs
  void ChooseBeatmap(const config::BeatmapTemplate* beatmap);
  void PlayCurrentBeatmap();  // starts the song's time again

  void SetTimeBetweenSongs(float seconds);
  bool PreviewActiveSongs() const { return previewActiveSongs; }
  void SetPreviewActiveSongs(bool preview) { previewActiveSongs = preview; }  // false: other music is to be heard
  void PauseBehaviour(bool pause);                                            // true while a dialog covers the carousel
  void SetActiveWhenScreenEnabled(const Ref<UIScreen>& screen) { activeWhenScreenEnabled = screen; }
  // true: SongCarouselMirrorBehaviour can follow this carousel.
  void SetSendSetMusicEvents(bool send) { sendSetMusicEvents = send; }

  // From now on the background fades to the colours of the current song.
  void SetupAutoGradientLerp(const Ref<SongBackgroundElement>& background, float duration);
  void OnUpdate() override;
  void OnEnabled() override;

 private:
  void MoveTo(int newIndex);
  void AnticipateBeatmap();
  void RefreshBackground(bool instant);

  Inject<AppMusicSelector> appMusicSelector;
  Inject<EventBus> eventBus;
  Inject<MusicPlayerPlaybackTime> playbackTime;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<SongCarouselSetMusicEvent>> setMusic;
  Inject<Signal<SongCarouselInitialiseMusicEvent>> initialiseMusic;

  Ref<SongCarouselBehaviourBase> behaviour;
  Ref<UIScreen> activeWhenScreenEnabled;             // the carousel pauses while this screen is not active
  Ref<SongBackgroundElement> songBackgroundElement;  // can be null
  float animateBackgroundGradientDuration = 0.5f;    // seconds
  bool previewActiveSongs = true, sendSetMusicEvents = false;

  Beatmaps songs;
  Callback<config::BeatmapTemplate*> songChanged;
  int index = 0;
  float secondsUntilFirstPlay = 0;
  float secondsLeft = 0;  // time left for the current song
  bool behaviourPaused = false, hasAnticipated = false, hasPlayed = false;
  bool isResting = true;  // true until the music starts again after a pause

 public:
  using Authored =
      Fields<Component, &SongCarouselView::behaviour, &SongCarouselView::activeWhenScreenEnabled,
             &SongCarouselView::previewActiveSongs, &SongCarouselView::sendSetMusicEvents,
             &SongCarouselView::songBackgroundElement, &SongCarouselView::animateBackgroundGradientDuration>;
};

}  // namespace lumaro
