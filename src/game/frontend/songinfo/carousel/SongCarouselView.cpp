#include "game/frontend/songinfo/carousel/SongCarouselView.h"

#include "core/time/FrameClock.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/songinfo/SongBackgroundElement.h"
#include "game/frontend/songinfo/carousel/SongCarouselBehaviours.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void SongCarouselView::Setup(Beatmaps beatmaps, Callback<config::BeatmapTemplate*> onSongChanged) {
  songs = std::move(beatmaps);
  std::erase(songs, nullptr);
  hasPlayed = false;
  songChanged = std::move(onSongChanged);
  index = songs.empty() ? 0 : behaviour->FirstIndex(static_cast<int>(songs.size()));
  isResting = true;
  behaviour->Show(songs, index, SongCarouselBehaviourBase::Change::AtOnce);
  RefreshBackground(/*instant=*/true);
  initialiseMusic->Dispatch({CurrentBeatmap()});
}

void SongCarouselView::OnEnabled() {
  isResting = true;
  secondsUntilFirstPlay = behaviour->OnEnablePlayDelaySecs;
}

void SongCarouselView::SetupAutoGradientLerp(const Ref<SongBackgroundElement>& background, float duration) {
  songBackgroundElement = background;
  animateBackgroundGradientDuration = duration;
}

void SongCarouselView::RefreshBackground(bool instant) {
  if (songBackgroundElement && CurrentBeatmap())
    songBackgroundElement->ShowGradientOf(*CurrentBeatmap(), instant ? 0 : animateBackgroundGradientDuration);
}

config::BeatmapTemplate* SongCarouselView::CurrentBeatmap() const {
  return songs.empty() ? nullptr : songs[index].get();
}

void SongCarouselView::ChooseBeatmap(const config::BeatmapTemplate* beatmap) {
  const auto found = std::ranges::find(songs, beatmap, &Ptr<config::BeatmapTemplate>::get);
  if (found != songs.end()) MoveTo(static_cast<int>(found - songs.begin()));
}

void SongCarouselView::SetTimeBetweenSongs(float seconds) { behaviour->TimeBetweenSongs = seconds; }
void SongCarouselView::PauseBehaviour(bool pause) {
  behaviourPaused = pause;
  isResting |= pause;
}

void SongCarouselView::OnUpdate() {
  const bool isScreenAway = activeWhenScreenEnabled && activeWhenScreenEnabled->State() != ScreenState::Active;
  isResting |= isScreenAway;
  if (isScreenAway || behaviourPaused || songs.empty()) return;
  if (isResting) {
    secondsUntilFirstPlay -= FrameClock::Current().DeltaTime();
    if (secondsUntilFirstPlay <= 0 && (behaviour->AutoPlayFirstSong || hasPlayed)) PlayCurrentBeatmap();
    return;
  }
  if (songs.size() < 2 || behaviour->TimeBetweenSongs <= 0) return;
  secondsLeft -= FrameClock::Current().DeltaTime();
  if (secondsLeft <= 0) MoveTo((index + 1) % static_cast<int>(songs.size()));
  else if (secondsLeft < gameConfig->Audio->SongChangeAnticipationTime && !std::exchange(hasAnticipated, true))
    AnticipateBeatmap();
}

void SongCarouselView::MoveTo(int newIndex) {
  if (std::exchange(index, newIndex) != newIndex)
    behaviour->Show(songs, index, SongCarouselBehaviourBase::Change::Moving);
  PlayCurrentBeatmap();
}

void SongCarouselView::PlayCurrentBeatmap() {
  config::BeatmapTemplate* beatmap = CurrentBeatmap();
  if (!beatmap) return;
  isResting = false;
  hasAnticipated = false;
  hasPlayed = true;
  RefreshBackground(/*instant=*/false);
  secondsLeft = behaviour->TimeBetweenSongs;
  if (previewActiveSongs) {
    appMusicSelector->SelectMusic(beatmap->Song());
    if (sendSetMusicEvents) setMusic->Dispatch({beatmap, behaviour->SecondsForMirrors()});
  }
  if (songChanged) songChanged(beatmap);
}

// Plays a short transition sound before the next song, but not while the music rests because the player has gone.
void SongCarouselView::AnticipateBeatmap() {
  noxaudio::AudioTrigger* sound = gameConfig->Audio->SongChangeAnticipationEvent();
  if (sound && previewActiveSongs && featureFlags->MusicChangeAnticipationEventEnabled() &&
      playbackTime->IsAudioEngineMusicPlaying())
    eventBus->Fire(PostAudioTrigger{sound});
}

}  // namespace lumaro
