#pragma once
#include "game/rhythmgame/visuals/notes/TileVisual3DBendy.h"

namespace lumaro {

// A tile that glows when it is hit.
class TapInteractionVisual3DBendy final : public TileVisual3DBendy {
 public:
  void DoAllocations() override;
  void OnHit(double songTime) override;

 protected:
  void ShapeMeshes(const InteractionVisualSizeInformation& size) override;
  void ShowLight(bool shown) override { hazeMesh->SetShown(shown); }
  void TintLight(Color color) override;
  bool HasEffects() const override;
  bool UsesCheckpointMesh() const override;
  bool HasOutline() const override { return UsesCheckpointMesh(); }

 private:
  Ref<RhythmGameMeshElement> hazeMesh;

 public:
  using Authored = Fields<TileVisual3DBendy, &TapInteractionVisual3DBendy::hazeMesh>;
};

}  // namespace lumaro
