#pragma once
#include "game/frontend/carousel/SongCarouselModel.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro {

class AppMusicSelector;
class SongBackgroundElement;
class SongCarouselBehaviourBase;
class UIScreen;

// Advertises some songs one after another, each with its music. How they move is up to its behaviour. Whoever has let
// it play gives the menus their own music back.
//   carousel->Setup(bundle.Songs());
class SongCarouselView final : public UIElement {
 public:
  using Beatmaps = std::vector<Ptr<config::BeatmapTemplate>>;
  void Setup(Beatmaps beatmaps, Callback<config::BeatmapTemplate*> onSongChanged = {});
  void Clear() { Setup({}); }

  config::BeatmapTemplate* CurrentBeatmap() const;  // none without songs
  void ChooseBeatmap(const config::BeatmapTemplate* beatmap);
  void PlayCurrentBeatmap();  // and its time begins anew

  void SetTimeBetweenSongs(float seconds);
  bool PreviewActiveSongs() const { return previewActiveSongs; }
  void SetPreviewActiveSongs(bool preview) { previewActiveSongs = preview; }  // off while something else is to be heard
  void PauseBehaviour(bool pause);                                            // while a dialog covers it
  void SetActiveWhenScreenEnabled(const Ref<UIScreen>& screen) { activeWhenScreenEnabled = screen; }
  void SetSendSetMusicEvents(bool send) { sendSetMusicEvents = send; }  // for mirrors

  void SetupAutoGradientLerp(const Ref<SongBackgroundElement>& background,
                             float duration);  // it follows the songs' colours
  void OnUpdate() override;
  void OnEnabled() override;

 private:
  void MoveTo(int newIndex);
  void AnticipateBeatmap();
  void RefreshBackground(bool instant);

  Inject<AppMusicSelector> appMusicSelector;
  Inject<EventBus> eventBus;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<SongCarouselSetMusicEvent>> setMusic;
  Inject<Signal<SongCarouselInitialiseMusicEvent>> initialiseMusic;

  Ref<SongCarouselBehaviourBase> behaviour;
  Ref<UIScreen> activeWhenScreenEnabled;             // it stands still unless this one does
  Ref<SongBackgroundElement> songBackgroundElement;  // may be missing
  float animateBackgroundGradientDuration = 0.5f;    // seconds
  bool previewActiveSongs = true, sendSetMusicEvents = false;

  Beatmaps songs;
  Callback<config::BeatmapTemplate*> songChanged;
  int index = 0;
  float secondsUntilFirstPlay = 0;
  float secondsLeft = 0;  // of this song
  bool behaviourPaused = false, hasAnticipated = false, hasPlayed = false;
  bool isResting = true;  // it has not been heard since it last stood still

 public:
  using Authored =
      Fields<Component, &SongCarouselView::behaviour, &SongCarouselView::activeWhenScreenEnabled,
             &SongCarouselView::previewActiveSongs, &SongCarouselView::sendSetMusicEvents,
             &SongCarouselView::songBackgroundElement, &SongCarouselView::animateBackgroundGradientDuration>;
};

}  // namespace lumaro
