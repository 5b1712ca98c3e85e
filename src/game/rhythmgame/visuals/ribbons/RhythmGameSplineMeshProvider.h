#pragma once
#include <map>

#include "engine/render/Mesh.h"
#include "engine/scene/Component.h"

namespace lumaro {

// A piece of a ribbon. x runs along the ribbon, z across it.
struct RhythmGameSplineMeshDefinition {
  Ref<Mesh> mesh;
  bool uniformStretch = false;  // true: the piece keeps its proportions on a wider track, and becomes longer
  using Authored = Fields<void, &RhythmGameSplineMeshDefinition::mesh, &RhythmGameSplineMeshDefinition::uniformStretch>;
};

enum class RibbonPart { Body, CheckpointBody, DeluxeBody, Rim, Inner, Haze };

// Names the pieces of all ribbons, which are the notes that change lanes. The RhythmGameSplineMeshFactory joins them to
// one mesh for each part of a ribbon. A configuration can name a template with other pieces (RhythmGameMeshProvider in
// GameplayAssets). The game's own template is Managed/song/notes/RibbonPieces.
class RhythmGameSplineMeshProvider final : public Component {
 public:
  using Piece = RhythmGameSplineMeshDefinition;
  struct Pieces {
    const Piece &front, &repeat, &end;
  };
  static Ref<RhythmGameSplineMeshProvider> OfTheGame();

  Pieces PiecesOf(RibbonPart part) const;
  // Creates the mesh when it is first needed. Null if the template has no pieces for this part; it needs none for the
  // rim.
  const Ref<Mesh>& MeshOf(RibbonPart part, bool isBasic);
  float LengthInLanes(const Piece& piece, float laneWidth) const;  // 0 without a mesh
  float Scale() const;                                             // from the units of the pieces to widths of a lane

 private:
  Piece BaseFrontMesh, BaseRepeatMesh, BaseEndMesh;
  Piece BaseFrontMeshCP, BaseRepeatMeshCP, BaseEndMeshCP;           // of notes with a star, which are checkpoints
  Piece BaseFrontMeshRimCP, BaseRepeatMeshRimCP, BaseEndMeshRimCP;  // around them
  Piece BaseFrontMeshDeluxe, BaseRepeatMeshDeluxe, BaseEndMeshDeluxe;
  Piece DotMesh, InnerRepeatMesh, InnerEndMesh;  // the part under the finger, and the strip behind it
  Piece HazeFrontMesh, HazeRepeatMesh, HazeEndMesh;
  std::map<std::pair<RibbonPart, bool>, Ref<Mesh>> meshes;

 public:
  using Self = RhythmGameSplineMeshProvider;
  using Authored =
      Fields<Component, &Self::BaseFrontMesh, &Self::BaseRepeatMesh, &Self::BaseEndMesh, &Self::BaseFrontMeshCP,
             &Self::BaseRepeatMeshCP, &Self::BaseEndMeshCP, &Self::BaseFrontMeshRimCP, &Self::BaseRepeatMeshRimCP,
             &Self::BaseEndMeshRimCP, &Self::BaseFrontMeshDeluxe, &Self::BaseRepeatMeshDeluxe, &Self::BaseEndMeshDeluxe,
             &Self::DotMesh, &Self::InnerRepeatMesh, &Self::InnerEndMesh, &Self::HazeFrontMesh, &Self::HazeRepeatMesh,
             &Self::HazeEndMesh>;
};

}  // namespace lumaro
