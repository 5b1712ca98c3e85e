#pragma once

namespace lumaro {

// Starts or stops the song of the calibration dialog.
struct ManualCalibrationToggleSongEvent {
  bool Start = false;
};

// Fired when the calibration has stopped its song. A song that was loaded before must be loaded again.
struct ManualCalibrationRestartSongEvent {};

// The events of the debug panel.
struct ManualCalibrationNextStepEvent {};
struct ManualCalibrationSetCalibrationEvent {
  float SpeakerCalibration = 0;  // seconds
  float BluetoothCalibration = 0;
};
struct ManualCalibrationToggleDebugEvent {};

}  // namespace lumaro
