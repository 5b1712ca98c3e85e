#pragma once

namespace lumaro {

// Reads the first processor's frequency from the kernel's files. Values are in kHz, as the files have them.
// A file that is missing or holds no number counts as unknown.
class CpuFrequencyReader final : public Object {
 public:
  static constexpr auto ANDROID_PATH_CURRENT_FREQ = "/sys/devices/system/cpu/cpu0/cpufreq/scaling_cur_freq";
  static constexpr auto PATH_MAX_FREQ = "/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq";

  explicit CpuFrequencyReader(std::string currentFile = ANDROID_PATH_CURRENT_FREQ, std::string maxFile = PATH_MAX_FREQ);

  bool CanReadFromAndroidFile() const { return canRead; }  // virtual machines often lack the files
  bool Supported() const { return CanReadFromAndroidFile(); }
  int GetCurrentHz(int failedValue) const;
  int GetMaxHz() const;  // where unknown: the engine's processor frequency, which is in MHz

  // The same, read at most once in a second of game time. An unknown current frequency is 0.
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
