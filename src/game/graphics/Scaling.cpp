#include "game/graphics/Scaling.h"

#include "engine/app/Application.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/Screen.h"
#include "game/app/performance/PerfGameData.h"
#include "game/graphics/QualityLevelChoice.h"
#include "game/graphics/QualityModules.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/graphics.h"
#include "model/scaling.h"

namespace lumaro {

void Scaling::ApplyFromConfig() {
  if (Ptr<scaling::ScalingConfig> config = &scalingConfigHandle->Data(); config != appliedConfig) {
    appliedConfig = config;
    SetScalingLevel({});
    Logger::InfoCh("Scaling", Concat("Active graphics scaling level: ", activeLevel ? activeLevel->id : "NULL"));
    if (!activeLevel) perfGameData->SetCurrentQuality("NULL");
  }
  vantorFeatureScaling->Apply();
}

std::string Scaling::ScalingLevelId() const { return activeLevel ? activeLevel->id : ""; }

float Scaling::ScreenScalingAmount() const {
  const int wholeHeight = Screen::Whole().height;
  return wholeHeight > 0 ? static_cast<float>(Screen::Height()) / static_cast<float>(wholeHeight) : 1;
}

void Scaling::SetScalingLevel(std::string_view scalingLevelId) {
  scaling::ScalingLevel* level = appliedConfig->GetLevelById(scalingLevelId);
  if (!level) level = CalculateQualityLevel(*appliedConfig, DeviceInfo::OfThisDevice());
  if (level && activeLevel.get() != level) Apply(*level);
}

void Scaling::Apply(scaling::ScalingLevel& level) {
  activeLevel = &level;
  perfGameData->SetCurrentQuality(level.id);
  const DeviceInfo device = DeviceInfo::OfThisDevice();
  Logger::Info(Concat(
      "('", Application::Platform() == kAndroid ? "Android" : "Other", "', '", device.DeviceModel, "', ",
      SystemInfo::SystemMemorySize(), ", ", device.GraphicsChipset, ", ", SystemInfo::GraphicsMemorySize(), ", ",
      Screen::Whole().width, ", ", Screen::Whole().height, ")"));
  Logger::Info(Concat("PlatformScaling set to ", level.id));
  for (scaling::ScalingModule& module : level.module) {
    if (auto* features = As<config::VantorScalingModuleTemplate>(&module)) {
      auto* replacement = Replacement();
      vantorFeatureScaling->VantorScalingModuleSet(replacement ? replacement : features);
    } else {
      ApplyQualityModule(module);
    }
  }
}

// Returns the features of another level for players who take part in a test of these features.
config::VantorScalingModuleTemplate* Scaling::Replacement() const {
  const auto& settings = gameConfigHandle->Data().Config;
  if (!settings) return nullptr;
  for (const config::ScalingGroupToLevel& row : settings->scalingLevelABTestingOverrides) {
    if (!row.group() || row.group()->level_id != activeLevel->id || !row.level()) continue;
    for (scaling::ScalingModule& module : row.level()->module) {
      auto* features = As<config::VantorScalingModuleTemplate>(&module);
      if (!features) continue;
      Logger::InfoCh("Scaling", Concat("VantorScalingModuleSet used replacement level ", row.level()->id,
                                       " instead of the original ", activeLevel->id));
      return features;
    }
  }
  return nullptr;
}

}  // namespace lumaro
