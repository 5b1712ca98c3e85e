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

// Base class for the card of a running event in the events tab. The settings of each kind of event name its element.
// While the element has the audio focus, its carousel plays the event's songs.
class EventElement : public UIElement, public IAudioFocusableElement {
 public:
  void SetupBase(UIScreen& eventScreen, logic::LiveOpsEvent& event);
  const Ref<logic::LiveOpsEvent>& BaseEvent() const { return baseEvent; }

  virtual void SetupForAnimateIn() = 0;  // called each time before the list is shown
  // Called if the player has just played a song for this event. The screen waits until the animation ends.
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

  Ref<EventHeaderElement> headerElement;  // can be null

 private:
  Inject<AppMusicSelector> appMusicSelector;
  Ref<SongCarouselView> songCarouselView;            // can be null
  Ref<SongBackgroundElement> songBackgroundElement;  // can be null
  Ref<UIScreen> eventUiScreen;
  Ref<logic::LiveOpsEvent> baseEvent;
  std::vector<config::BeatmapTemplate*> carouselSongs;

 public:
  using Self = EventElement;
  using Authored = Fields<UIElement, &Self::headerElement, &Self::songCarouselView, &Self::songBackgroundElement>;
};

}  // namespace lumaro
