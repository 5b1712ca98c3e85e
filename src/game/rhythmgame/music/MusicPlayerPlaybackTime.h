#pragma once
#include "data/ConfigHandle.h"
#include "game/app/IDiUpdater.h"
#include "model/config.fwd.h"

namespace lumaro {

class NoxAudio;
class PlaybackSpeed;

// Where the music is, in seconds that move evenly from frame to frame.
// The audio engine tells its position in whole milliseconds and uneven steps. So the clock runs by itself, is drawn
// gently towards that position, and jumps there only when the two are far apart.
class MusicPlayerPlaybackTime final : public Object, public IUpdatableBehaviour, public IDiDestroyedHandler {
 public:
  float MusicSystemPlaybackTimeSeconds() const { return musicPlaybackTimeSecs; }
  int MusicSystemPlaybackTimeMS() const;

  float RealTimeAtUpdate = 0;       // seconds since the start of the app
  bool IsPausedExternally = false;  // the chart editor has stopped the music: the clock stands still
  std::uint32_t CurrentPlayingMusicFileSourceID = 0;
  int DesyncedCount = 0;               // how often clock and music have come apart since the start of the app
  float MusicAlignmentSpeedMulti = 1;  // 0: the clock only follows the frames
  bool CheckIfMusicHasStartedPlaying = false;
  bool IsSeeking() const { return isSeeking; }

  void SetMusicPlaybackID(std::uint32_t playingId);
  void SeekToTime(int timeMS);  // the clock stands at the target until SeekComplete
  void SeekComplete();
  void SyncToAudioEngine();
  void MarkPlayStateDirty() { playStateDirty = true; }
  bool IsAudioEngineMusicPlaying() const;

  void Update() override;
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void SyncAudioEngineTimeInternal();
  void CheckForPlayChange();
  float AdvanceAndSteer();  // seconds that the music was ahead of the clock
  void UpdateDesyncTracking(float diff);

  Inject<NoxAudio> audio;
  Inject<PlaybackSpeed> playbackSpeed;
  Inject<IDiUpdater> updater;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;

  std::uint32_t musicPlaybackID = 0;
  int lastMusicPositionFromAudioSystemMS = 0;
  float positionFromAudioSystemSecs = 0;  // the last position, moved on by the frames since
  float musicPlaybackTimeSecs = 0;
  float smoothDeltaTime = 0;
  float desyncExpTime = 0;
  bool isPlaying = false;
  bool playStateDirty = true;
  bool syncNextUpdate = false;
  bool isSeeking = false;
};

}  // namespace lumaro
