#pragma once

namespace lumaro {

namespace logic {
class FeatureFlags;
}
class DeveloperSettings;
class GameLogging;

// Compresses downloaded pictures on the device. A developer setting can force or prevent this. A feature flag sends the
// time that it takes to the log collector.
class OnDeviceTextureCompression final : public Object {
 public:
  enum class CompressOption { NormalQuality, HighQuality };

  // Returns a compressed copy. Returns the input itself when it is not compressed, for example when its sides are not
  // multiples of 4.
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
  Inject<DeveloperSettings> developerSettings;
};

}  // namespace lumaro
