#pragma once
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class DynamicContextImage;
class FlowMultiToggle;
class GradientCore;
class LevelBars;
class SwayText;

// A chart's difficulty: rising bars, its name, and the icon and colours of its template.
// It is hidden for a difficulty whose template has no displayTag, unless the caller forces it.
class SongDifficultyElement final : public UIElement {
 public:
  void Setup(const config::BeatmapVariant* variant);
  void Setup(const config::SongDifficulty* difficultyTag, bool forceShow);

 private:
  void ShowLook(const config::SongDifficultyGameTemplate& look);

  Ref<SceneObject> visuals;
  Ref<FlowMultiToggle> state;  // "hasVisuals" and "hasIcon", in place of visuals
  Ref<LevelBars> bars;
  Ref<SwayText> label;
  bool labelTakesColourFromIcon = false;
  Ref<DynamicContextImage> iconImage;
  std::vector<Ref<GradientCore>> gradientCores;
  std::vector<Ref<Graphic>> tintableGraphics;

 public:
  using Self = SongDifficultyElement;
  using Authored =
      Fields<Component, &Self::visuals, &Self::state, &Self::bars, &Self::label, &Self::labelTakesColourFromIcon,
             &Self::iconImage, &Self::gradientCores, &Self::tintableGraphics>;
};

}  // namespace lumaro
