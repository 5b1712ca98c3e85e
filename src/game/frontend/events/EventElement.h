#pragma once
#include "game/frontend/shop/AudioFocusAreaController.h"
#include "game/ui/UIElement.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
}
class AppMusicSelector;
class EventHeaderElement;
class SeasonGainElement;
class SongBackgroundElement;
class SongCarouselView;
class UIScreen;

// A running event in the list of the events tab. Each kind has its own element, which its settings name. While the
// player looks at it, its carousel plays the event's songs one after another.
class EventElement : public UIElement, public IAudioFocusableElement {
 public:
  void SetupBase(UIScreen& eventScreen, logic::LiveOpsEvent& event);
  const Ref<logic::LiveOpsEvent>& BaseEvent() const { return baseEvent; }

  virtual void SetupForAnimateIn() = 0;  // each time before the list is seen
  // Then, if the player comes from a song of this event. The screen waits for it.
  virtual Task<> ShowLastPlay(Ref<SeasonGainElement> seasonGain) { return {}; }
  virtual void OnScreenTransitionOut() {}

  RectTransform* AudioFocusArea() const override;
  bool TakesDefaultAudioFocus() const override { return false; }
  void HandleAudioFocusStart() override;
  void HandleAudioFocusEnd() override;

  void OnCreated() override;

 protected:
  void SetCarouselSongs(const std::vector<config::BeatmapTemplate*>& beatmaps);
  void PreviewSong(config::BeatmapTemplate& beatmap);
  void SetEndTimeDisplay(DateTime time);

  Ref<EventHeaderElement> headerElement;

 private:
  Inject<AppMusicSelector> appMusicSelector;
  Ref<SongCarouselView> songCarouselView;            // may be missing
  Ref<SongBackgroundElement> songBackgroundElement;  // may be missing
  Ref<UIScreen> eventUiScreen;
  Ref<logic::LiveOpsEvent> baseEvent;
  std::vector<config::BeatmapTemplate*> carouselSongs;

 public:
  using Self = EventElement;
  using Authored = Fields<UIElement, &Self::headerElement, &Self::songCarouselView, &Self::songBackgroundElement>;
};

}  // namespace lumaro
