#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

// A part of a mesh that is not stretched when the note is longer. The values are shares of the mesh's length.
struct KeptArea {
  float start = 0, end = 1;
};

// The mesh of a note, with the values that its template needs.
struct NoteMesh {
  Ref<Mesh> mesh;
  float width = 1;             // in lanes; the template's "widthScale"
  std::vector<KeptArea> kept;  // the template's "dontStretchAreas"
};

// Creates the meshes with these names: NoteTap, NoteHold, NoteFlick, NoteHoldFlick, NoteArrow, NoteOutline,
// NoteHoldOutline, NoteHaze, NoteHoldHaze, NoteArrowHaze.
std::vector<NoteMesh> MakeNoteMeshes();

}  // namespace lumaro
