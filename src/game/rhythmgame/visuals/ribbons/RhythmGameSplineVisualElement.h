#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshProvider.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisual.h"

namespace lumaro {

class BaseSwitchHoldInteraction;

// Draws the ribbon of a switch hold along the note's path. The part that was already played is not drawn. The ribbon
// starts under the finger.
class RhythmGameSplineVisualElement final : public Component {
 public:
  void SetupForInteraction(const BaseSwitchHoldInteraction& note);  // call this once for each note
  void UpdateBuildSplineMesh(double songTime);                      // call this in each frame

  void SetAlpha(float value) { alpha = value; }
  void ResetRenderProperties();  // marks the whole ribbon as not played
  void SetBaseColor(Color color);
  void SetInnerColor(Color color);            // the strip that starts with the part under the finger
  void SetOverrideColorFloat(float howMuch);  // 0: the normal look, 1: only these two colours
  void SetRimColor(Color color);
  void SetHazeMeshEnabled(bool enabled) { splineVisual.haze.renderer->Owner()->SetActive(enabled); }
  void SetHazeColour(Color color);  // the alpha value is the brightness

 private:
  void ChooseMaterials(const BaseSwitchHoldInteraction& note);
  void ChooseMesh(RibbonLayer& layer, RibbonPart part);
  RibbonPart BodyOf(const BaseSwitchHoldInteraction& note) const;
  float InnerAlpha(double touchSplineTime) const;
  std::array<RibbonLayer*, 4> Layers() {
    return {&splineVisual.base, &splineVisual.rim, &splineVisual.inner, &splineVisual.haze};
  }

  Inject<RhythmGameMaterialProvider> materialProvider;
  Inject<RhythmGameSplineMeshProvider> meshProvider;
  Inject<GameInteractionData> gameInteractionData;
  RhythmGameSplineVisual splineVisual;
  const BaseSwitchHoldInteraction* note = nullptr;
  float alpha = 1;

 public:
  using Authored = Fields<Component, &RhythmGameSplineVisualElement::splineVisual>;
};

}  // namespace lumaro
