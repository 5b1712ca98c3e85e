#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class AudioInfoDataProvider;
class BeatmapPlayer;
class MusicPlayer;
class MusicPlayerPlaybackTime;
class VisibleInteractions;

// Goes back in a song, so that it is played again from there. The player sees the notes moving back along the track.
class SongRewind final : public Object {
 public:
  // Only moves the notes. Times are in seconds.
  Task<> RewindToTime(float timeToRewindTo, float timeToTake);
  // Moves the notes and then the music. The notes that the player has not finished start again. Returns false if the
  // state of the song was set meanwhile. The song then stays as it is.
  Task<bool> GoBackTo(float songTime, float timeToTake);
  // The same, and continues the song as soon as the music has reached this time.
  Task<> RewindAndResumeAtTime(float timeToResumeAt, float timeToRewindIn);
  float TimeToRewindIn() const;

 private:
  void StartNotesAgainFrom(double songTime);

  Inject<config::GameConfig> gameConfig;
  Inject<AudioInfoDataProvider> audioInfo;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<MusicPlayer> musicPlayer;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime;
  Inject<EventBus> eventBus;
  Inject<GameController> gameController;
  Inject<VisibleInteractions> visibleInteractions;
};

}  // namespace lumaro
