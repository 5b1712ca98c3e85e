#pragma once
#include "game/config/Config.h"
#include "game/graphics/VantorFeatureScaling.h"

namespace lumaro {

class PerfGameData;

// The graphics quality level of this device. It is chosen once for each scaling configuration. A screen can select
// another level for a while.
class Scaling final : public Object {
 public:
  void ApplyFromConfig();  // call this again when there may be a new configuration
  // An unknown id selects the device's own level. The game's features change at the next ApplyFromConfig.
  void SetScalingLevel(std::string_view scalingLevelId);
  std::string ScalingLevelId() const;  // empty when there is no level
  float ScreenScalingAmount() const;   // the drawn height divided by the screen's height
  std::string ToString() const { return "Scaling Level = " + ScalingLevelId(); }
  void OnInjected() override { ApplyFromConfig(); }

 private:
  void Apply(scaling::ScalingLevel& level);
  config::VantorScalingModuleTemplate* Replacement() const;

  Inject<ScalingConfigHandle> scalingConfigHandle;
  Inject<GameConfigHandle> gameConfigHandle;
  Inject<VantorFeatureScaling> vantorFeatureScaling;
  Inject<PerfGameData> perfGameData;
  Ptr<scaling::ScalingConfig> appliedConfig;
  Ptr<scaling::ScalingLevel> activeLevel;
};

}  // namespace lumaro
