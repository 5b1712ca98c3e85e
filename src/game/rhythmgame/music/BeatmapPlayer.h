#pragma once
#include "engine/tween/Tween.h"
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/music/BeatVisualImpactWatcher.h"

namespace lumaro {

class DeviceProfile;
class DeveloperSettings;
class MusicPlayer;
class MusicPlayerPlaybackTime;

struct BeatManagerSongUpdateEvent {  // fired in each frame of a song
  float BeatIndexFloat = 0;
  double SongTime = 0;
};

struct BeatEvent {  // fired once in each frame that reaches a new beat
  int BeatIndex = 0;
  float BeatIndexFloat = 0;
  float TimeUntilUpcomingBeat = 0;  // seconds until the next beat
  float BPM = 0;
};

class iBeatmapPlayer {
 public:
  virtual double SongTime() const = 0;

 protected:
  ~iBeatmapPlayer() = default;
};

// The clock for judging notes. It is the time of the music plus the audio delay of this device. It only runs while
// Playing is true. It then fires events for each frame and each beat on the event bus.
class BeatmapPlayer final : public Object, public iBeatmapPlayer, public IUpdatableBehaviour {
 public:
  using OnBeatCallback = Callback<int, float, float, float>;  // the same values as in BeatEvent
  static constexpr double DEFAULT_SONG_TIME = 150;            // seconds; used for music without notes

  void Setup(const Ref<BeatmapInstance>& beatmap);
  void Reset();
  void SetPlaying(bool playing);  // also ends a rewind

  double SongTime() const override { return songTime; }  // seconds
  double UnadjustedSongTime = 0;                         // without the device's calibration
  int BeatIndex = -1;                                    // -1 before the first beat
  float BeatIndexFloat = -1;
  bool Playing = false;
  double InteractionsStartTime = 0;  // the time of the first note, in seconds
  double InteractionsEndTime = 0;    // the time of the last note, in seconds

  // These functions move the music. The clock follows when the music has reached the new position.
  void SkipToTime(float timeInSeconds);
  double SkipToEnd(double offsetSeconds);   // returns the new time
  double SkipAhead(float amountInSeconds);  // returns the new time
  // Moves the notes backwards, but not the music. The caller must move the music afterwards.
  Tween RewindToTime(float newTime, float timeToRewindIn);

  int GetBeatSetIndex(double time, int BeatsPerSet) const;  // -1 before the song, or if BeatsPerSet is 0
  double TimeToUpcomingBeat(double time) const;             // the time of the next beat, in seconds
  double SongTimeInBeats() const;
  double FractionThroughBeat(double time) const;
  double FractionThroughCurrentBeat() const { return FractionThroughBeat(songTime); }
  float BeatIndexToSeconds() const;
  float SecondsToBeatIndex() const;

  config::SongTemplate* SongTemplate() const;  // null before the first Setup
  config::BeatmapTemplate* BeatmapTemplate() const;
  BeatVisualImpactWatcher& VisualImpactWatcher() const { return *visualImpactWatcher; }

  void AddOnBeat(const OnBeatCallback& callback) { onBeatEvent.Add(callback); }
  void RemoveOnBeat(const OnBeatCallback& callback) { onBeatEvent.Remove(callback); }

  void Update() override;
  void OnInjected() override;

 private:
  float TimeAsFraction(double time) const;  // in beats
  void InitialiseInteractionTimes();
  void SeekMusic(double seconds);

  Inject<DeviceProfile> deviceProfile;
  Inject<DeveloperSettings> developerSettings;
  Inject<EventBus> eventBus;
  Inject<MusicPlayer> musicPlayer;
  Inject<MusicPlayerPlaybackTime> musicPlaybackTime;
  Inject<DiContainer> container;
  Inject<IDiUpdater> updater;
  Ref<BeatmapInstance> beatmapInstance;
  Ref<BeatVisualImpactWatcher> visualImpactWatcher;
  Signal<int, float, float, float> onBeatEvent;
  double songTime = 0;
  Tween rewind;
};

}  // namespace lumaro
