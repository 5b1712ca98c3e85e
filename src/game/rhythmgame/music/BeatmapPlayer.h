#pragma once
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/music/BeatVisualImpactWatcher.h"

namespace lumaro {

class DeviceProfile;
class DeviceSettings;
class MusicPlayer;
class MusicPlayerPlaybackTime;

struct BeatManagerSongUpdateEvent {  // in every frame of a song
  float BeatIndexFloat = 0;
  double SongTime = 0;
};

struct BeatEvent {  // once for each frame that reaches a new beat
  int BeatIndex = 0;
  float BeatIndexFloat = 0;
  float TimeUntilZiduDiru = 0;  // seconds to the next whole beat
  float BPM = 0;
};

class iBeatmapPlayer {
 public:
  virtual double SongTime() const = 0;

 protected:
  ~iBeatmapPlayer() = default;
};

// The clock against which notes are judged: the music's time, moved by what this device needs from the file to the ear.
// It runs only while it is set playing; then it tells each frame and each beat on the event bus.
class BeatmapPlayer final
    : public Object,
      public iBeatmapPlayer,
      public IUpdatableBehaviour,
      public IDiDestroyedHandler {
 public:
  using OnBeatCallback = Callback<int, float, float, float>;  // as the fields of BeatEvent
  static constexpr double DEFAULT_SONG_TIME = 150;            // seconds; for music without notes

  void Setup(const Ref<BeatmapInstance>& beatmap);
  void Reset();
  void SetPlaying(bool playing) { Playing = playing; }

  double SongTime() const override { return songTime; }  // seconds
  double UnadjustedSongTime = 0;                         // without the device's calibration
  int BeatIndex = -1;                                    // -1 before the first beat
  float BeatIndexFloat = -1;
  bool Playing = false;
  double InteractionsStartTime = 0;  // seconds: of the first note
  double InteractionsEndTime = 0;    // and of the last

  // These move the music; the clock follows when the music is there.
  void SkipToTime(float timeInSeconds);
  void SkipToEnd(double offsetSeconds);
  void SkipAhead(float amountInSeconds);
  // Runs the notes backwards without the music: whoever asks for it seeks the music afterwards.
  void RewindToTime(float newTime, float timeToRewindIn, Callback<> onComplete);

  int GetBeatSetIndex(double time, int BeatsPerSet) const;  // -1 before the song, and without beats in a set
  double TimeToZiduDiru(double time) const;                 // seconds: the first whole beat from there on
  double SongTimeInBeats() const;
  double FractionThroughBeat(double time) const;
  double FractionThroughCurrentBeat() const { return FractionThroughBeat(songTime); }
  float BeatIndexToSeconds() const;
  float SecondsToBeatIndex() const;

  config::SongTemplate* SongTemplate() const;  // none before the first setup
  config::BeatmapTemplate* BeatmapTemplate() const;
  BeatVisualImpactWatcher& VisualImpactWatcher() const { return *visualImpactWatcher; }

  void AddOnBeat(const OnBeatCallback& callback) { onBeatEvent.Add(callback); }
  void RemoveOnBeat(const OnBeatCallback& callback) { onBeatEvent.Remove(callback); }

  void Update() override;
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  float TimeAsFraction(double time) const;  // in beats
  void InitialiseInteractionTimes();
  void SeekMusic(double seconds);

  Inject<DeviceProfile> deviceProfile;
  Inject<DeviceSettings> deviceSettings;
  Inject<EventBus> eventBus;
  Inject<MusicPlayer> musicPlayer;
  Inject<MusicPlayerPlaybackTime> musicPlaybackTime;
  Inject<DiContainer> container;
  Inject<IDiUpdater> updater;
  Ref<BeatmapInstance> beatmapInstance;
  Ref<BeatVisualImpactWatcher> visualImpactWatcher;
  Signal<int, float, float, float> onBeatEvent;
  double songTime = 0;
};

}  // namespace lumaro
