#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class AudioInfoDataProvider;
class BeatmapUpdatedSignal;
class DeviceSettings;
class SongBreaks;

// What the beatmap panel knows and does: jumps in the song, the calibration, and the all-flawless switch.
// A jump is made with all-flawless on, so that the notes on the way do not count as missed.
class BeatmapDebugModel final : public Object, public IDiDestroyedHandler {
 public:
  static constexpr const char* DefaultAudioBank = "6ee7f6190f26c4119a3ce668a1012e16";  // silence

  std::string Id() const;           // "1204 : kites"
  std::string Description() const;  // of the beatmap
  bool IsDefaultBank() const;       // the song has no music yet

  Callback<float> CalibrationChanged;  // seconds
  Callback<bool> AllFlawlessChanged;
  Callback<float> BeatsPerMinuteChanged;

  void ViewEnabled();  // calls all three back, and again when something changes
  void UpdateBpm();
  void UpdateCalibrationDisplayValue();
  void SwitchFlawless();
  void ChangeCalibration(float seconds);  // added to that of the speaker, or of Bluetooth

  void FastForward() { Jump(SongTime() + 5); }
  void Rewind() { Jump(SongTime() - 5); }
  void SkipToNextCheckpoint();
  void SkipToPreviousCheckpoint();
  // Times in seconds, ascending. None: there is no checkpoint to go to.
  static std::optional<double> NextCheckpoint(const std::vector<double>& checkPoints, double songTime);
  static std::optional<double> PreviousCheckpoint(const std::vector<double>& checkPoints, double songTime);

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void OnBeatmapUpdated();
  void FindCheckpoints();
  double SongTime() const;
  void Jump(double songTime);
  Task<> TurnFlawlessBackToPreviousState(int jump);
  void RestoreFlawless();
  bool HearsByBluetooth() const;

  Inject<AudioInfoDataProvider> audioInfoDataProvider;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapUpdatedSignal> beatmapUpdatedSignal{optional};  // a song that no workstation can change
  Inject<DeviceSettings> deviceSettings;
  Inject<GameController> gameController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<SongBreaks> songBreaks;

  std::vector<double> checkPoints;
  std::optional<bool> flawlessBeforeJumps;  // until it is restored
  int jumps = 0;
};

}  // namespace lumaro
