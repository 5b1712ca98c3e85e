#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class GameController;
class MusicPlayer;
class MusicPlayerPlaybackTime;
class VisibleInteractions;

// Rewinds a song. The player sees the notes moving back along the track.
class SongRewind final : public Object {
 public:
  // Only moves the notes. The music must be moved afterwards. Times are in seconds.
  Task<> RewindToTime(float timeToRewindTo, float timeToTake);
  // Continues the song when the music has reached this time, unless the state has changed since then.
  Task<> RewindAndResumeAtTime(float timeToResumeAt, float timeToRewindIn, bool resetVisibleNotes);
  float TimeToRewindIn() const;

 private:
  void ResetVisibleNotesFrom(double songTime);

  Inject<config::GameConfig> gameConfig;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<MusicPlayer> musicPlayer;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime;
  Inject<EventBus> eventBus;
  Inject<GameController> gameController;
  Inject<VisibleInteractions> visibleInteractions;
};

}  // namespace lumaro
