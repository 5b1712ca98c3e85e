#pragma once
#include "engine/render/MeshBuilder.h"

namespace lumaro {

// A ribbon from lane to lane as it is drawn, laid along any line, in lanes: x across, y away from the player.
class RibbonLook {
 public:
  struct Point { Vec2 place, direction; };
  // Pieces by name, one after the other; width in those of a note.
  void Add(const char* piece, Point from, Point to, float height, float width = 1);
  Ref<Mesh> Finish();
  const std::vector<Vec4>& Vectors() const { return vectors; }

 private:
  MeshBuilder builder;
  std::vector<Vec4> vectors;
};

}  // namespace lumaro
