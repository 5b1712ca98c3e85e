#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

// Creates the meshes of ribbons. A mesh (a "pile") consists of many short sections. The shader places them one after
// the other along the path of a note. All ribbons of a song share these meshes. Their names are "RibbonPile", and the
// same with "Deluxe", "Rim", "Inner" or "Haze" before "Pile". The names of the versions for basic visuals start with
// "Laid". Heights are in lane widths. Lengths and widths come from the path.
class RhythmGameSplineMeshFactory final {
 public:
  // The shape of a basic ribbon is only calculated once, so it needs more sections than one that is updated in each
  // frame.
  static constexpr int NumRepeatBaseSectionsToCreate(bool isBasic) { return isBasic ? 80 : 50; }
  // How many of these sections are used for the start and the end.
  static constexpr int NumRepeatBaseSectionsToPerfectPoint = 6, NumRepeatBaseSectionsAtEnd = 3;
  static constexpr int NumRepeatInnerSectionsToCreate(bool isBasic) {
    return NumRepeatBaseSectionsToCreate(isBasic) - NumRepeatBaseSectionsToPerfectPoint - NumRepeatBaseSectionsAtEnd;
  }
  static constexpr int NumShaderVectorsPerSection = 3;

  static void ProvidePiles();  // call this after the song's art is loaded
  static Ref<Mesh> BasicPileOf(const Mesh& pile);

 private:
  static void ProvidePiles(bool isBasic);
};

}  // namespace lumaro
