#pragma once
#include "game/config/Config.h"
#include "game/graphics/VantorFeatureScaling.h"

namespace lumaro {

class PerfGameData;

// The quality level of this device: chosen once for each configuration, and changed for a while by screens that want
// another.
class Scaling final : public Object {
 public:
  void ApplyFromConfig();  // again whenever a new one may have come
  // The device's own level where there is none of that name. The game's features change at the next ApplyFromConfig.
  void SetScalingLevel(std::string_view scalingLevelId);
  std::string ScalingLevelId() const;  // empty: none
  float ScreenScalingAmount() const;   // the height that is drawn, as a share of the screen's own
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
