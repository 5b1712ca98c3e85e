#pragma once
#include "model/config.fwd.h"

namespace lumaro {

// The music under a result ends when nobody touches the screen for a while, and goes on with the next touch.
class ResultsScreenMusicIdleTimeoutMonitor final : public Object {
 public:
  void StartMonitoring();
  void Update();  // every frame of the results screen
  void StopMonitoring();

 private:
  enum class eAudioLegalPlaybackState { AudioPlaying, AudioSuspended };
  void SetPlaybackState(eAudioLegalPlaybackState newState);
  double AudioTimeout() const;  // seconds

  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  eAudioLegalPlaybackState playbackState = eAudioLegalPlaybackState::AudioPlaying;
  double timeOfPlayingStart = 0;  // seconds of the app
  bool monitoring = false;
};

}  // namespace lumaro
