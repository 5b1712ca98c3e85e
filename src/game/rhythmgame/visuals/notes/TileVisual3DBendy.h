#pragma once
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElement.h"
#include "game/rhythmgame/visuals/notes/InteractionVisual3DBendy.h"

namespace lumaro {

// The base class for notes that stay on their lane. They consist of a tile and an optional outline.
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
  void TurnOutlineIntoLight(float howMuch);  // the tile keeps its paint
  void ShowWithAlpha(float alpha) override;
  float HeightOfBody() const override;

  // The meshes of the current note; the second one can be null.
  Ref<RhythmGameMeshElement> activeBaseMesh, activeOutlineMesh;

 private:
  // controlPointMesh is used for notes with a star. It and outlineMesh can be null.
  Ref<RhythmGameMeshElement> standardMesh, controlPointMesh, outlineMesh;
  bool tintCheckpoint = true;

 public:
  using Authored =
      Fields<InteractionVisual3DBendy, &TileVisual3DBendy::standardMesh, &TileVisual3DBendy::controlPointMesh,
             &TileVisual3DBendy::outlineMesh, &TileVisual3DBendy::tintCheckpoint>;
};

}  // namespace lumaro
