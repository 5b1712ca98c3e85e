#pragma once
#include "game/rhythmgame/Names.h"

namespace lumaro {

class BeatmapPlayer;
class GameController;
class MusicPlayer;
class VisibleInteractions;

// Winds a song back while everybody watches.
class SongRewind final : public Object {
 public:
  // Only the notes run back; the music is sought afterwards. Seconds.
  Task<> RewindToTime(float timeToRewindTo, float timeToTake);
  // The song is played again from there, as soon as the music is there too; unless somebody has ended it meanwhile.
  Task<> RewindAndResumeAtTime(float timeToResumeAt, float timeToRewindIn, bool resetVisibleNotes);
  float TimeToRewindIn() const;

 private:
  void ResetVisibleNotesFrom(double songTime);

  Inject<config::GameConfig> gameConfig;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<MusicPlayer> musicPlayer;
  Inject<EventBus> eventBus;
  Inject<GameController> gameController;
  Inject<VisibleInteractions> visibleInteractions;
};

}  // namespace lumaro
