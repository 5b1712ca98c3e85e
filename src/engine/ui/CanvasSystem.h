#pragma once
#include "engine/ui/Canvas.h"

namespace engine {

class DrawList;

// Takes the UI's turn in each frame: canvases take the screen's size, layouts are settled, changed graphics make their
// meshes. Then every camera is handed what it sees of it.
class CanvasSystem {
 public:
  static CanvasSystem& Current();
  CanvasSystem();

  void Add(Canvas& canvas);
  void Populate(Graphic& graphic);  // at the next occasion
  void Settle();                    // everything that is pending; also before a camera draws in the middle of a frame

 private:
  void PopulateChanged();
  void Draw(DrawList& list);
  std::vector<Ref<Canvas>> canvases;
  std::vector<Ref<Graphic>> changed, again;
  int occasion = 0, atlasGeneration = 0;
  bool settling = false;
};

}  // namespace engine
