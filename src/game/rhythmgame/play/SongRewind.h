#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class GameController;
class MusicPlayer;
class MusicPlayerPlaybackTime;
class VisibleInteractions;

// Rewinds a song visibly: the notes run back along the track.
class SongRewind final : public Object {
 public:
  // Only the notes run back; the music is sought afterwards. Seconds.
  Task<> RewindToTime(float timeToRewindTo, float timeToTake);
  // Play goes on once the music has reached the same time, unless the controller has changed state meanwhile.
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
