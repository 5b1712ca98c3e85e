#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

// A part of a mesh that keeps its proportions when the note is drawn longer, as shares of the mesh's length.
struct KeptArea {
  float start = 0, end = 1;
};

// A body as notes are made of, with what has to be written beside it in a template.
struct NoteMesh {
  Ref<Mesh> mesh;
  float width = 1;             // in lanes: the element's "widthScale"
  std::vector<KeptArea> kept;  // its "dontStretchAreas"
};

// All of them, by the names of their meshes: NoteTap, NoteHold, NoteFlick, NoteHoldFlick, NoteArrow, NoteOutline,
// NoteHoldOutline, NoteHaze, NoteHoldHaze, NoteArrowHaze.
std::vector<NoteMesh> MakeNoteMeshes();

}  // namespace lumaro
