#pragma once
#include "engine/ui/Canvas.h"

namespace engine {

class DrawList;

// Updates the UI in each frame: fits canvases to the screen, computes layouts, and builds the meshes of graphics that
// have changed. Then it passes each camera the canvases that the camera sees.
class CanvasSystem {
 public:
  static CanvasSystem& Current();
  CanvasSystem();

  void Add(Canvas& canvas);
  void Populate(Graphic& graphic);  // builds the graphic's mesh at the next Settle
  void Settle();                    // does all pending work; also called before a camera draws in the middle of a frame

 private:
  // Only once in a frame: a camera that also draws a small picture, such as a blurred one, does not change the layout.
  void FitCanvases();
  void PopulateChanged();
  void Draw(DrawList& list);
  std::vector<Ref<Canvas>> canvases;
  std::vector<Ref<Graphic>> changed, again;
  int occasion = 0, atlasGeneration = 0;
  bool settling = false;
};

}  // namespace engine
