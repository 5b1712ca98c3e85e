#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

// Ribbons are drawn as piles of short pieces, their sections, which the shader lays along a note's path one after the
// other. All ribbons of a song share these piles: "RibbonPile", with "Deluxe", "Rim", "Inner" and "Haze" before "Pile"
// for the others, and "Laid" before all that for the basic visuals. Their heights are in widths of a lane; lengths and
// widths come from the path.
class RhythmGameSplineMeshFactory final {
 public:
  // A basic ribbon is laid once for all its life, so it needs more sections than one that is laid for each frame.
  static constexpr int NumRepeatBaseSectionsToCreate(bool isBasic) { return isBasic ? 80 : 50; }
  static constexpr int NumRepeatBaseSectionsToPerfectPoint = 6, NumRepeatBaseSectionsAtEnd = 3;  // of these
  static constexpr int NumRepeatInnerSectionsToCreate(bool isBasic) {
    return NumRepeatBaseSectionsToCreate(isBasic) - NumRepeatBaseSectionsToPerfectPoint - NumRepeatBaseSectionsAtEnd;
  }
  static constexpr int NumShaderVectorsPerSection = 3;

  static void ProvidePiles();  // after the song's art
  static Ref<Mesh> BasicPileOf(const Mesh& pile);

 private:
  static void ProvidePiles(bool isBasic);
};

}  // namespace lumaro
