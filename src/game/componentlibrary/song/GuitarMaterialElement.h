#pragma once
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

// Gives a mesh or a particle system on the track the materials of the song, so that it matches the track skin.
class GuitarMaterialElement final : public Component {
 public:
  void OnInjected() override { SetupMaterial(); }
  void SetupMaterial();

 private:
  Inject<RhythmGameMaterialProvider> materialProvider;
  RhythmGameMaterialType materialType = RhythmGameMaterialType::None;  // None: keeps its own material
  std::vector<RhythmGameMaterialType> materialTypes;                   // used instead for meshes with several submeshes

 public:
  using Authored = Fields<Component, &GuitarMaterialElement::materialType, &GuitarMaterialElement::materialTypes>;
};

}  // namespace lumaro
