#include "game/rhythmgame/equaliser/BaseSongEqualizerElement.h"

#include <numeric>

#include "game/rhythmgame/look/visualizer/VisualizerFrequency.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "model/config/songs.h"

namespace lumaro {

void ScalingEqualizerElement::OnStarted() {
  started = true;
  currentlyPlayingSong = musicPlayer->CurrentPlayingSongTemplate();
  musicStarted->Add(this, &ScalingEqualizerElement::OnMusicStarted);
  SetScale(0);
  RefreshPlayingStatus();
}

void ScalingEqualizerElement::OnDestroyed() {
  if (musicStarted) musicStarted->Remove(this, &ScalingEqualizerElement::OnMusicStarted);
  StopListening();
}

void ScalingEqualizerElement::Setup(Ptr<config::SongTemplate> songToListenOutFor) {
  songTemplate = std::move(songToListenOutFor);
  RefreshPlayingStatus();
}

void ScalingEqualizerElement::OnMusicStarted(const MusicStarted& event) {
  currentlyPlayingSong = event.SongTemplate;
  RefreshPlayingStatus();
}

void ScalingEqualizerElement::RefreshPlayingStatus() {
  if (!started) return;
  if (!ActiveSongIsCurrentlyPlaying()) return StopListening();
  if (!musicEQController || numSamplesActive >= 0) return;
  numSamplesActive = numRealSamples;
  musicEQController->AddListener(numSamplesActive, this);
}

void ScalingEqualizerElement::StopListening() {
  if (!musicEQController || numSamplesActive < 0) return;
  musicEQController->RemoveListener(std::exchange(numSamplesActive, -1), this);
  SetScale(0);
}

void ScalingEqualizerElement::MusicEQChanged(std::span<const float> values) {
  if (ActiveSongIsCurrentlyPlaying() && !values.empty()) SetScale(std::accumulate(values.begin(), values.end(), 0.f) / static_cast<float>(values.size()));
}

void ScalingEqualizerElement::SetScale(float scale) {
  if (transformToScale) transformToScale->SetLocalScale(minScale + (maxScale - minScale) * scale);
}

void EqualizerListenerElement::StartListening() {
  if (isListeningForEQ || !musicEQController) return;
  isListeningForEQ = true;
  musicEQController->AddListener(numSamples, this);
}

void EqualizerListenerElement::OnDisabled() {
  if (std::exchange(isListeningForEQ, false) && musicEQController) musicEQController->RemoveListener(numSamples, this);
}

void AudioScaleEqualizerElement::MusicEQChanged(std::span<const float> values) {
  if (values.empty() || !scaleTarget) return;
  const int bar = std::clamp(static_cast<int>(std::nearbyint(samplePosition * static_cast<float>(values.size()))), 0, static_cast<int>(values.size()) - 1);
  const float scale = minScale + std::clamp(values[static_cast<std::size_t>(bar)], 0.f, 1.f) * (maxScale - minScale);
  scaleTarget->SetLocalScale({scale, scale, scale});
}

void FrequencyRotatorUIElement::MusicEQChanged(std::span<const float> values) {
  if (!values.empty() && fascinatorListener) fascinatorListener->UpdateValue(values[0]);
}

}  // namespace lumaro
