#pragma once
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElement.h"
#include "game/rhythmgame/visuals/notes/InteractionVisual3DBendy.h"

namespace lumaro {

// A note that stays on its lane: a tile, long or short, and maybe a rim.
class TileVisual3DBendy : public InteractionVisual3DBendy {
 public:
  void DoAllocations() override;
  void SetupForInteraction(Interaction& note) override;
  void SetForceFlash(float flash) override { activeBaseMesh->SetOverrideColorFloat(flash); }
  float MainVisualLaneWidthScale() const override { return standardMesh->WidthScale(); }

 protected:
  virtual bool UsesCheckpointMesh() const { return false; }
  virtual bool HasOutline() const = 0;

  void ShowAsPainted() override;
  void PaintOver(Color color, float howMuch) override;
  void TurnIntoLight(float howMuch) override;
  void ShowWithAlpha(float alpha) override;
  float HeightOfBody() const override;

  Ref<RhythmGameMeshElement> activeBaseMesh, activeOutlineMesh;  // of this note; the latter may be none

 private:
  // the second for notes with a star; it and the third may be missing
  Ref<RhythmGameMeshElement> standardMesh, controlPointMesh, outlineMesh;
  bool tintCheckpoint = true;

 public:
  using Authored =
      Fields<InteractionVisual3DBendy, &TileVisual3DBendy::standardMesh, &TileVisual3DBendy::controlPointMesh,
             &TileVisual3DBendy::outlineMesh, &TileVisual3DBendy::tintCheckpoint>;
};

}  // namespace lumaro
