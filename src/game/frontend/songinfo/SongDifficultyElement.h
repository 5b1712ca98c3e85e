#pragma once
#include "game/ui/UIElement.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

class DynamicContextImage;
class FlowMultiToggle;
class GradientCore;
class LevelBars;
class SwayText;

// Shows a beatmap's difficulty: bars, a name, an icon and colours. It is hidden if the difficulty's template has no
// displayTag, unless `forceShow` is set.
class SongDifficultyElement final : public UIElement {
 public:
  void Setup(const config::BeatmapVariant* variant);
  void Setup(const config::SongDifficulty* difficultyTag, bool forceShow);

 private:
  void ShowLook(const config::SongDifficultyGameTemplate& look);

  Ref<SceneObject> visuals;
  Ref<FlowMultiToggle> state;  // states: "hasVisuals" and "hasIcon"; used if `visuals` is null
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
