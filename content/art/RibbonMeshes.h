#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

// The pieces of notes that wind from lane to lane, to be laid one after the other: x along the ribbon, z across it.
struct RibbonPiece {
  Ref<Mesh> mesh;
  bool keepsShape = false;  // grows as long as it grows wide: the definition's "uniformStretch"
};

// By the names of their meshes: RibbonFront, RibbonRepeat, RibbonEnd; the same with "Rim" and "Deluxe" before "Front",
// "Repeat" and "End"; RibbonDot, RibbonInner, RibbonInnerEnd; RibbonHazeFront, RibbonHazeRepeat, RibbonHazeEnd.
std::vector<RibbonPiece> MakeRibbonPieces();

Ref<Texture2D> MakeRibbonPaint();  // the colours of all pieces but those of the haze

}  // namespace lumaro
