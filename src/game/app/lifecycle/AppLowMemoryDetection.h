#pragma once

namespace lumaro {

// Unloads unused assets when the device reports low memory. It does this at most every 8 seconds, because the device
// repeats its report.
class AppLowMemoryDetection final : public Object {
 public:
  static constexpr double MinTimeBetweenWarnings = 8;  // seconds
  void OnInjected() override;

 private:
  void OnLowMemory();
  std::optional<double> timeOfLastWarning;
};

}  // namespace lumaro
