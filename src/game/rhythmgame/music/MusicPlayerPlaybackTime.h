#pragma once
#include "data/ConfigHandle.h"
#include "game/app/IDiUpdater.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class NoxAudio;
class PlaybackSpeed;

// The current time of the music in seconds. It advances evenly from frame to frame.
// The audio engine reports its position in whole milliseconds and in uneven steps. This clock therefore runs by itself
// and is slowly adjusted to that position. It only jumps if the difference gets too large.
class MusicPlayerPlaybackTime final : public Object, public IUpdatableBehaviour {
 public:
  float MusicSystemPlaybackTimeSeconds() const { return musicPlaybackTimeSecs; }
  int MusicSystemPlaybackTimeMS() const;

  float RealTimeAtUpdate = 0;       // seconds since the start of the app
  bool IsPausedExternally = false;  // true while the beatmap editor has stopped the music; the clock then stops too
  std::uint32_t CurrentPlayingMusicFileSourceID = 0;
  int DesyncedCount = 0;               // how often the difference was too large since the start of the app
  float MusicAlignmentSpeedMulti = 1;  // 0: no adjustment
  bool CheckIfMusicHasStartedPlaying = false;
  bool IsSeeking() const { return isSeeking; }

  void SetMusicPlaybackID(std::uint32_t playingId);
  void SeekToTime(int timeMS);  // the clock stays at this time until SeekComplete
  void SeekComplete();
  void SyncToAudioEngine();
  void MarkPlayStateDirty() { playStateDirty = true; }
  bool IsAudioEngineMusicPlaying() const;

  void Update() override;
  void OnInjected() override;

 private:
  void SyncAudioEngineTimeInternal();
  void CheckForPlayChange();
  float AdvanceAndSteer();  // returns by how many seconds the music was ahead of the clock
  void UpdateDesyncTracking(float diff);

  Inject<NoxAudio> audio;
  Inject<PlaybackSpeed> playbackSpeed;
  Inject<IDiUpdater> updater;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;

  std::uint32_t musicPlaybackID = 0;
  int lastMusicPositionFromAudioSystemMS = 0;
  float positionFromAudioSystemSecs = 0;  // the last reported position plus the time of the frames since then
  float musicPlaybackTimeSecs = 0;
  float smoothDeltaTime = 0;
  float desyncExpTime = 0;
  bool isPlaying = false;
  bool playStateDirty = true;
  bool syncNextUpdate = false;
  bool isSeeking = false;
};

}  // namespace lumaro
