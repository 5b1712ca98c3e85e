#pragma once
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

// Gives a decoration of the track, a mesh or particles, the song's own materials: so it follows the track's skin.
class GuitarMaterialElement final : public Component {
 public:
  void OnInjected() override { SetupMaterial(); }
  void SetupMaterial();

 private:
  Inject<RhythmGameMaterialProvider> materialProvider;
  RhythmGameMaterialType materialType = RhythmGameMaterialType::None;  // None: it keeps its own
  std::vector<RhythmGameMaterialType> materialTypes;                   // one for each submesh, in place of that

 public:
  using Authored = Fields<Component, &GuitarMaterialElement::materialType, &GuitarMaterialElement::materialTypes>;
};

}  // namespace lumaro
