#pragma once

namespace lumaro {

// The facts that tag a performance measurement: build, game, start-up type, quality level, and an id of this run.
class PerfGameData final : public Object {
 public:
  PerfGameData();
  const OrderedMap<std::string, std::string>& Data() const { return data; }
  void SetCurrentQuality(std::string_view qualityLevelLabel);

  // "android_med" and "iphone_med" become "medium", and so on. Any other name stays.
  static std::string ConvertQualityLevelToGameBenchCompatible(const std::string& level);

 private:
  OrderedMap<std::string, std::string> data;
};

}  // namespace lumaro
