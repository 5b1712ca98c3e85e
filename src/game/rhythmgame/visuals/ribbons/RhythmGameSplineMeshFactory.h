#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

class RhythmGameSplineMeshProvider;
enum class RibbonPart;

// Creates the meshes of ribbons. A mesh consists of many short sections, which are copies of the provider's pieces. The
// shader places them one after the other along the path of a note. All ribbons of a song share these meshes. Heights
// are in lane widths. Lengths and widths come from the path.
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

  static Ref<Mesh> CreateMesh(const RhythmGameSplineMeshProvider& pieces, RibbonPart part, bool isBasic);
};

}  // namespace lumaro
