#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class AudioInfoDataProvider;
class BeatmapUpdatedSignal;
class DeviceSettings;
class SongBreaks;

// The data and actions of the BeatmapDebug panel: jumps in the song, the calibration, and the all-flawless switch.
// A jump switches all-flawless on for a moment, so that the skipped notes do not count as missed.
class BeatmapDebugModel final : public Object, public IDiDestroyedHandler {
 public:
  static constexpr const char* DefaultAudioBank = "6ee7f6190f26c4119a3ce668a1012e16";  // an empty sound bank

  std::string Id() const;           // "1204 : kites"
  std::string Description() const;  // of the beatmap
  bool IsDefaultBank() const;       // true when the song has no music yet

  Callback<float> CalibrationChanged;  // seconds
  Callback<bool> AllFlawlessChanged;
  Callback<float> BeatsPerMinuteChanged;

  void ViewEnabled();  // calls the three callbacks with the current values; later changes call them again
  void UpdateBpm();
  void UpdateCalibrationDisplayValue();
  void SwitchFlawless();
  // Adds to the calibration of the speaker, or of Bluetooth when the player listens by Bluetooth.
  void ChangeCalibration(float seconds);

  void FastForward() { Jump(SongTime() + 5); }
  void Rewind() { Jump(SongTime() - 5); }
  void SkipToNextCheckpoint();
  void SkipToPreviousCheckpoint();
  // Times are in seconds, in ascending order. Both functions return nullopt when there is no such checkpoint.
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
  Inject<BeatmapUpdatedSignal> beatmapUpdatedSignal{optional};  // null when no workstation can change the song
  Inject<DeviceSettings> deviceSettings;
  Inject<GameController> gameController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<SongBreaks> songBreaks;

  std::vector<double> checkPoints;
  std::optional<bool> flawlessBeforeJumps;  // the switch's value before the jumps; nullopt when it needs no restoring
  int jumps = 0;
};

}  // namespace lumaro
