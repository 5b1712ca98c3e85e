#include "game/rhythmgame/music/BaseSongEqualizerElement.h"

#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/ui/motion/AutoUiScreenCanvasLink.h"
#include "model/config/songs.h"

namespace lumaro {

BaseSongEqualizerElement::BaseSongEqualizerElement(int bars) : numRealSamples(bars) {}
BaseSongEqualizerElement::~BaseSongEqualizerElement() = default;

void BaseSongEqualizerElement::OnCreated() { AutoUiScreenCanvasLink::EnsureAttachedToTarget(*this); }

void BaseSongEqualizerElement::OnStarted() {
  started = true;
  if (musicPlayer) currentlyPlayingSong = musicPlayer->CurrentPlayingSongTemplate();
  if (musicStarted) musicStarted->Add(this, &BaseSongEqualizerElement::OnMusicStarted);
  Clear();
  RefreshPlayingStatus();
}

void BaseSongEqualizerElement::OnDestroyed() {
  if (musicStarted) musicStarted->Remove(this, &BaseSongEqualizerElement::OnMusicStarted);
  StopListening();
}

void BaseSongEqualizerElement::Setup(Ptr<config::SongTemplate> songToListenOutFor) {
  songTemplate = std::move(songToListenOutFor);
  RefreshPlayingStatus();
}

void BaseSongEqualizerElement::OnMusicStarted(const MusicStarted& event) {
  currentlyPlayingSong = event.SongTemplate;
  RefreshPlayingStatus();
}

void BaseSongEqualizerElement::RefreshPlayingStatus() {
  if (!started) return;
  if (!ActiveAndEnabled() || (songTemplate && songTemplate != currentlyPlayingSong)) return StopListening();
  if (musicEQController && !std::exchange(isListeningForEQ, true)) musicEQController->AddListener(numRealSamples, this);
}

void BaseSongEqualizerElement::StopListening() {
  if (!musicEQController || !std::exchange(isListeningForEQ, false)) return;
  musicEQController->RemoveListener(numRealSamples, this);
  Clear();
}

void EqualizerListenerElement::StartListening() {
  if (isListeningForEQ || !musicEQController) return;
  isListeningForEQ = true;
  musicEQController->AddListener(numSamples, this);
}

void EqualizerListenerElement::OnDisabled() {
  if (std::exchange(isListeningForEQ, false) && musicEQController) musicEQController->RemoveListener(numSamples, this);
}

void AudioScaleEqualizerElement::OnStarted() {
  EqualizerListenerElement::OnStarted();
  AutoUiScreenCanvasLink::EnsureAttachedToTarget(*this);  // disables this component if the screen is hidden
}

void AudioScaleEqualizerElement::MusicEQChanged(std::span<const float> values) {
  if (values.empty() || !scaleTarget) return;
  const int bar = std::clamp(
      static_cast<int>(std::nearbyint(samplePosition * static_cast<float>(values.size()))), 0,
      static_cast<int>(values.size()) - 1);
  const float scale = minScale + std::clamp(values[static_cast<std::size_t>(bar)], 0.f, 1.f) * (maxScale - minScale);
  scaleTarget->SetLocalScale({scale, scale, scale});
}

}  // namespace lumaro
