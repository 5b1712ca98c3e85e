#include "game/app/performance/PerfGameData.h"

#include "core/text/Ascii.h"
#include "game/config/AppConfig.h"
#include "logic/platform/Text.h"

namespace lumaro {

PerfGameData::PerfGameData() {
  data["build"] = AppConfig::APP_VERSION;
  data["game"] = "Vantor";
  data["fullRelease"] = Concat(AppConfig::FULL_RELEASE);
  data["perfSessionId"] = logic::NewGuidText();
  data["startupType"] = EnumName(AppConfig::AppStartup());
}

void PerfGameData::SetCurrentQuality(std::string_view qualityLevelLabel) {
  data["qualityLevel"] = ConvertQualityLevelToGameBenchCompatible(ToLowerAscii(qualityLevelLabel));
}

std::string PerfGameData::ConvertQualityLevelToGameBenchCompatible(const std::string& level) {
  constexpr std::pair<const char*, const char*> names[] = {
      {"low", "low"}, {"med", "medium"}, {"high", "high"}, {"ultra", "ultra"}};
  for (auto [ending, name] : names)
    if (level == Concat("iphone_", ending) || level == Concat("android_", ending)) return name;
  return level;
}

}  // namespace lumaro
