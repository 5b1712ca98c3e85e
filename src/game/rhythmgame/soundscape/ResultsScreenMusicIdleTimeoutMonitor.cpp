#include "game/rhythmgame/soundscape/ResultsScreenMusicIdleTimeoutMonitor.h"

#include "game/audio/NoxAudio.h"
#include "game/ui/input/AnyTouch.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr double PLAYBACK_TIMEOUT_SECONDS_FALLBACK = 60;

double ResultsScreenMusicIdleTimeoutMonitor::AudioTimeout() const {
  const float configured = gameConfig->Audio ? gameConfig->Audio->PlayerTimeoutSeconds : 0;
  return configured > 0 ? static_cast<double>(configured) : PLAYBACK_TIMEOUT_SECONDS_FALLBACK;
}

void ResultsScreenMusicIdleTimeoutMonitor::SetPlaybackState(eAudioLegalPlaybackState newState) {
  const eAudioLegalPlaybackState before = std::exchange(playbackState, newState);
  if (newState == eAudioLegalPlaybackState::AudioPlaying) untouchedFor = 0;
  if (before == newState || !gameConfig->Audio) return;
  const bool isPlaying = newState == eAudioLegalPlaybackState::AudioPlaying;
  eventBus->Fire(PostAudioTrigger{
      isPlaying ? gameConfig->Audio->PlayerActivityResume() : gameConfig->Audio->PlayerActivityIdle()});
}

void ResultsScreenMusicIdleTimeoutMonitor::Update() {
  if (!monitoring) return;
  if (AnyTouch::IsPlayerThere()) return SetPlaybackState(eAudioLegalPlaybackState::AudioPlaying);
  untouchedFor += FrameClock::Current().UnscaledDeltaTime();
  if (untouchedFor >= AudioTimeout()) SetPlaybackState(eAudioLegalPlaybackState::AudioSuspended);
}

void ResultsScreenMusicIdleTimeoutMonitor::StartMonitoring() {
  SetPlaybackState(eAudioLegalPlaybackState::AudioPlaying);
  monitoring = true;
}

void ResultsScreenMusicIdleTimeoutMonitor::StopMonitoring() {
  SetPlaybackState(eAudioLegalPlaybackState::AudioPlaying);
  monitoring = false;
}

}  // namespace lumaro
