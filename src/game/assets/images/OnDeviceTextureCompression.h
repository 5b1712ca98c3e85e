#pragma once

namespace lumaro {

namespace logic {
class FeatureFlags;
}
class DeviceSettings;
class GameLogging;

// Compresses a downloaded picture on the device. A developer's setting can force or forbid that, and a feature flag
// has the time it takes reported to the log collector.
class OnDeviceTextureCompression final : public Object {
 public:
  enum class CompressOption { NormalQuality, HighQuality };

  // A compressed copy. The input itself where it is not compressed: its sides must be multiples of 4.
  Ref<Texture2D> Compress(const Ref<Texture2D>& input, CompressOption compressOption,
                          const std::string& nameForDebugLogging);
  Ref<Texture2D> Compress(const Ref<Texture2D>& input, bool highQuality, const std::string& nameForDebugLogging) {
    return Compress(
        input, highQuality ? CompressOption::HighQuality : CompressOption::NormalQuality, nameForDebugLogging);
  }

 private:
  void ReportTimings(const Texture2D& input, CompressOption option, const std::string& name, double copySeconds,
                     double totalSeconds) const;

  Inject<GameLogging> gameLogging;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<DeviceSettings> deviceSettings;
};

}  // namespace lumaro
