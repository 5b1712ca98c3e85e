#pragma once

namespace lumaro {

// Reads the frequency of the first processor from files of the kernel. Values are in kHz, as in the files.
// If a file is missing or has no number, the value is unknown.
class CpuFrequencyReader final : public Object {
 public:
  static constexpr auto ANDROID_PATH_CURRENT_FREQ = "/sys/devices/system/cpu/cpu0/cpufreq/scaling_cur_freq";
  static constexpr auto PATH_MAX_FREQ = "/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq";

  explicit CpuFrequencyReader(std::string currentFile = ANDROID_PATH_CURRENT_FREQ, std::string maxFile = PATH_MAX_FREQ);

  bool CanReadFromAndroidFile() const { return canRead; }  // false on many virtual machines, which lack these files
  bool Supported() const { return CanReadFromAndroidFile(); }
  int GetCurrentHz(int failedValue) const;
  int GetMaxHz() const;  // if unknown, returns the engine's value, which is in MHz

  // The same, but reads the files at most once in a second of game time. Returns 0 when the frequency is unknown.
  int ReadWithSecondCache();
  int GetMaxHzWithSecondCache();

 private:
  static int ReadPath(const std::string& path);

  const std::string currentPath, maxPath;
  const bool canRead;
  double lastReadTime = -100, lastReadMaxTime = -100;
  int lastReadValue = 0, lastReadMaxValue = 0;
};

}  // namespace lumaro
