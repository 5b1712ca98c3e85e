#include "game/frontend/events/EventElement.h"

#include "engine/scene/RectTransform.h"
#include "game/frontend/songinfo/SongBackgroundElement.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/liveevents/LiveOpsEvent.h"

namespace lumaro {

static constexpr float kSongGradientLerpDuration = 0.25f;  // seconds

// The songs are silent until the element gets the audio focus.
void EventElement::OnCreated() {
  if (songCarouselView) songCarouselView->SetPreviewActiveSongs(false);
}

void EventElement::SetupBase(UIScreen& eventScreen, logic::LiveOpsEvent& event) {
  eventUiScreen = &eventScreen;
  baseEvent = &event;
  if (headerElement) headerElement->Setup(event);
}

// ---- Songs

void EventElement::SetCarouselSongs(const std::vector<config::BeatmapTemplate*>& beatmaps) {
  if (!songCarouselView || carouselSongs == beatmaps) return;
  carouselSongs = beatmaps;
  songCarouselView->SetActiveWhenScreenEnabled(eventUiScreen);
  if (songBackgroundElement) songCarouselView->SetupAutoGradientLerp(songBackgroundElement, kSongGradientLerpDuration);
  songCarouselView->Setup({beatmaps.begin(), beatmaps.end()});
}

// Without the audio focus the carousel is silent, so the song is played directly.
void EventElement::PreviewSong(config::BeatmapTemplate& beatmap) {
  if (songCarouselView && songCarouselView->PreviewActiveSongs()) return songCarouselView->ChooseBeatmap(&beatmap);
  appMusicSelector->ToggleMusic(beatmap.Song());
  if (songBackgroundElement) songBackgroundElement->Setup(beatmap.Song(), /*animate=*/true);
}

RectTransform* EventElement::AudioFocusArea() const { return As<RectTransform>(Placement()); }

void EventElement::HandleAudioFocusStart() {
  if (!songCarouselView) return;
  songCarouselView->SetPreviewActiveSongs(true);
  songCarouselView->PlayCurrentBeatmap();
}

void EventElement::HandleAudioFocusEnd() {
  if (songCarouselView) songCarouselView->SetPreviewActiveSongs(false);
}

}  // namespace lumaro
