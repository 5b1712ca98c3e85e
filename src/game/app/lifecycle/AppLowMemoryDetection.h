#pragma once

namespace lumaro {

// When the device runs short of memory, lets go of the assets that nobody uses. Not more often than every 8 seconds: a
// device in need says so again and again.
class AppLowMemoryDetection final : public Object, public IDiDestroyedHandler {
 public:
  static constexpr double MinTimeBetweenWarnings = 8;  // seconds
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void OnLowMemory();
  std::optional<double> timeOfLastWarning;
};

}  // namespace lumaro
