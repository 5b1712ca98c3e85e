#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisual.h"

namespace lumaro {

class BaseSwitchHoldInteraction;

// The ribbon of a note that changes lanes. It lies along the note's path and is gone where it has been played; its head
// stays under the finger.
class RhythmGameSplineVisualElement final : public Component {
 public:
  void SetupForInteraction(const BaseSwitchHoldInteraction& note);  // once for each note
  void UpdateBuildSplineMesh(double songTime);                      // in every frame

  void SetAlpha(float value) { alpha = value; }
  void ResetRenderProperties();               // nothing of it counts as played
  void SetColor(Color color, float howMuch);  // 0: as painted, 1: nothing but that colour
  void SetRimColor(Color color);
  void SetHazeShown(bool shown) { splineVisual.haze.renderer->Owner()->SetActive(shown); }
  void SetHazeColour(Color color);  // alpha: how bright

 private:
  void ChooseMaterials(const BaseSwitchHoldInteraction& note);
  float InnerAlpha(double touchSplineTime) const;
  std::array<RibbonLayer*, 4> Layers() {
    return {&splineVisual.base, &splineVisual.rim, &splineVisual.inner, &splineVisual.haze};
  }

  Inject<RhythmGameMaterialProvider> materialProvider;
  Inject<GameInteractionData> gameInteractionData;
  RhythmGameSplineVisual splineVisual;
  Ref<Mesh> deluxeMesh;  // of the base, in deluxe songs
  const BaseSwitchHoldInteraction* note = nullptr;
  float alpha = 1;

 public:
  using Authored =
      Fields<Component, &RhythmGameSplineVisualElement::splineVisual, &RhythmGameSplineVisualElement::deluxeMesh>;
};

}  // namespace lumaro
