#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

// The pieces of ribbons, which are notes that change lanes. Several pieces are joined for one ribbon. x runs along the
// ribbon, z across it.
struct RibbonPiece {
  Ref<Mesh> mesh;
  bool keepsShape = false;  // keeps its proportions when it is scaled; the definition's "uniformStretch"
};

// Creates the meshes with these names: RibbonFront, RibbonRepeat, RibbonEnd; the same with "Rim" and "Deluxe" before
// "Front", "Repeat" and "End"; RibbonDot, RibbonInner, RibbonInnerEnd; RibbonHazeFront, RibbonHazeRepeat,
// RibbonHazeEnd.
std::vector<RibbonPiece> MakeRibbonPieces();

Ref<Texture2D> MakeRibbonPaint();  // the texture with the colours of all pieces, except the haze

}  // namespace lumaro
