#pragma once

namespace lumaro {

// The values that are added to each performance measurement: build, game, start-up type, quality level, and an id for
// this run.
class PerfGameData final : public Object {
 public:
  PerfGameData();
  const OrderedMap<std::string, std::string>& Data() const { return data; }
  void SetCurrentQuality(std::string_view qualityLevelLabel);

  // Converts names such as "android_med" and "iphone_med" to "medium". Returns other names unchanged.
  static std::string ConvertQualityLevelToGameBenchCompatible(const std::string& level);

 private:
  OrderedMap<std::string, std::string> data;
};

}  // namespace lumaro
