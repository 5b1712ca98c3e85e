#pragma once
#include "model/config/calibration.h"
#include "model/config/game.h"

namespace lumaro {

struct ManualCalibrationUtils {
  static constexpr const char* kChannel = "ManualCalibration";  // the log channel

  static int ConvertToMS(double seconds) { return FloorToInt(static_cast<float>(seconds) * 1000); }
  static float ConvertToSeconds(int ms) { return static_cast<float>(ms) / 1000; }
  // Returns the smallest int for values that do not fit into an int.
  static int FloorToInt(double value) {
    const bool fits = std::abs(value) < std::numeric_limits<int>::max();
    return fits ? static_cast<int>(std::floor(value)) : std::numeric_limits<int>::min();
  }

  // These functions return null if the content does not have the record.
  static config::ManualCalibrationCommonSettings* Settings(const config::GameConfig& game) {
    return game.Calibration ? game.Calibration->ManualCalibrationCommonSettings.get() : nullptr;
  }
  static config::ManualCalibrationTestingStepSetup* TestingStepSetup(const config::GameConfig& game) {
    return Settings(game) ? Settings(game)->TestingStepSetup.get() : nullptr;
  }
};

}  // namespace lumaro
