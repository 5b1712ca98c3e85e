#pragma once
#include "model/config/game.fwd.h"

namespace lumaro {

// Stops the music on the results screen if the player does not touch the screen for a while. The next touch starts it
// again.
class ResultsScreenMusicIdleTimeoutMonitor final : public Object {
 public:
  void StartMonitoring();
  void Update();  // called in each frame of the results screen
  void StopMonitoring();

 private:
  enum class eAudioLegalPlaybackState { AudioPlaying, AudioSuspended };
  void SetPlaybackState(eAudioLegalPlaybackState newState);
  double AudioTimeout() const;  // seconds

  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  eAudioLegalPlaybackState playbackState = eAudioLegalPlaybackState::AudioPlaying;
  double untouchedFor = 0;  // seconds, without those that the app spent in the background
  bool monitoring = false;
};

}  // namespace lumaro
