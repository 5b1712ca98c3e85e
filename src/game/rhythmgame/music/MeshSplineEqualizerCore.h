#pragma once
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/rhythmgame/music/MeshSpline.h"
#include "game/ui/shapes/EqualizerCore.h"

namespace lumaro {

// Draws bars on the outline of a shape. They move to the music.
class MeshSplineEqualizerCore final : public EqualizerCore, public IMusicEQChangeListener {
 public:
  void MusicEQChanged(std::span<const float> values) override { SetSamples(values); }

  void OnPopulateMesh(MeshBuilder& mesh) override;
  void OnStarted() override { StartListening(); }
  void OnEnabled() override { StartListening(); }
  void OnDisabled() override;

 private:
  void StartListening();

  Inject<IMusicEQController> musicEQController{optional};
  MeshSpline::MeshSplineSettings meshSpline;
  int numSamples = 32;
  float eqMaxHeight = 0.2f;  // eqMaxHeight and shapeOffset are shares of the element's width
  float gapFraction = 0;     // as a share of the outline
  float shapeOffset = 0;
  std::optional<MeshSpline> outline;
  std::pair<Vec2, bool> outlineShape;  // its size, and whether it preserves its aspect
  bool isListening = false;

 public:
  using Authored =
      Fields<EqualizerCore, &MeshSplineEqualizerCore::meshSpline, &MeshSplineEqualizerCore::numSamples,
             &MeshSplineEqualizerCore::eqMaxHeight, &MeshSplineEqualizerCore::gapFraction,
             &MeshSplineEqualizerCore::shapeOffset>;
};

}  // namespace lumaro
