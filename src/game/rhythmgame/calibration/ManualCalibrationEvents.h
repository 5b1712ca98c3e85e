#pragma once

namespace lumaro {

// Asks the calibration dialog to start or to stop its song.
struct ManualCalibrationToggleSongEvent {
  bool Start = false;
};

// The calibration has stopped its song. Whoever had a song before loads it again.
struct ManualCalibrationRestartSongEvent {};

// The signals of the debug panel.
struct ManualCalibrationNextStepEvent {};
struct ManualCalibrationSetCalibrationEvent {
  float SpeakerCalibration = 0;  // seconds
  float BluetoothCalibration = 0;
};
struct ManualCalibrationToggleDebugEvent {};

}  // namespace lumaro
