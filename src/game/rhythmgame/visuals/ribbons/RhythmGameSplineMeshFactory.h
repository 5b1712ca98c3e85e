#pragma once
#include "engine/Names.h"

namespace lumaro {

// Ribbons are drawn as piles of short pieces, their sections, which the shader lays along a note's path one after the
// other. All ribbons of a song share these piles: "RibbonPile", with "Deluxe", "Rim", "Inner" and "Haze" before "Pile"
// for the others. Their heights are in widths of a lane; lengths and widths come from the path.
class RhythmGameSplineMeshFactory final {
 public:
  static constexpr int NumRepeatBaseSectionsToCreate = 50;
  static constexpr int NumRepeatBaseSectionsToPerfectPoint = 6, NumRepeatBaseSectionsAtEnd = 3;  // of these
  static constexpr int NumRepeatInnerSectionsToCreate =
      NumRepeatBaseSectionsToCreate - NumRepeatBaseSectionsToPerfectPoint - NumRepeatBaseSectionsAtEnd;
  static constexpr int NumShaderVectorsPerSection = 3;

  static void ProvidePiles();  // after the song's art
};

}  // namespace lumaro
