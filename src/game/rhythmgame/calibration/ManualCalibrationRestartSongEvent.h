#pragma once

namespace lumaro {

struct ManualCalibrationRestartSongEvent {};  // the calibration has stopped its own song: whoever had one loads it anew

}  // namespace lumaro
