/*
 * Counts the seconds without a finger on the screen, fires an audio trigger when they reach the
 * timeout, and another at the next touch. Update does the counting and SetPlaybackState the
 * firing; neither happens before the first MainMenuControllerStateChangedEvent. When a context is
 * enabled, the count starts again from zero.
 */
#include "game/frontend/FrontendInputMonitor.h"

#include "core/time/FrameClock.h"
#include "engine/ui/Fingers.h"
#include "game/rhythmgame/music/NoxAudio.h"
#include "game/startup/SceneContextEvents.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void FrontendInputMonitor::OnInjected() {
  updater->AddUpdatable(this);
  contextEnabled->Add({this, [this](ContextEnabledEvent) { untouchedFor = 0; }});
  eventBus->AddListener<MainMenuControllerStateChangedEvent>({this, [this](MainMenuControllerStateChangedEvent) {
    if (playbackState == PlaybackState::WaitingForFrontendChange) SetPlaybackState(PlaybackState::AudioPlaying);
  }});
}

float FrontendInputMonitor::AudioTimeout() const {
  const float wanted = gameConfig->Audio->PlayerTimeoutSeconds;
  return wanted > 0 ? wanted : PLAYBACK_TIMEOUT_SECONDS_FALLBACK;
}

void FrontendInputMonitor::Update() {
  if (playbackState == PlaybackState::WaitingForFrontendChange) return;
  if (Fingers::Count() > 0) {
    untouchedFor = 0;
    return SetPlaybackState(PlaybackState::AudioPlaying);
  }
  untouchedFor += FrameClock::Current().UnscaledDeltaTime();
  // The count keeps growing after the timeout, so this is called on each idle frame;
  // SetPlaybackState fires on the first of them.
  if (untouchedFor >= AudioTimeout()) SetPlaybackState(PlaybackState::AudioSuspended);
}

void FrontendInputMonitor::SetPlaybackState(PlaybackState state) {
  const PlaybackState before = std::exchange(playbackState, state);
  const config::AudioTemplate& audio = *gameConfig->Audio;
  // Stays null when the state does not change, and when the first menu event starts the playing.
  noxaudio::AudioTrigger* told = nullptr;
  if (before == PlaybackState::AudioPlaying && state == PlaybackState::AudioSuspended) told = audio.PlayerActivityIdle();
  if (before == PlaybackState::AudioSuspended && state == PlaybackState::AudioPlaying) told = audio.PlayerActivityResume();
  if (told) eventBus->Fire(PostAudioTrigger{told});
}

}  // namespace lumaro
