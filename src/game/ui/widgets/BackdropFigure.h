#pragma once
#include "art/SongArt.h"
#include "engine/ui/Graphic.h"

namespace lumaro {

// The figure in front of a backdrop's lamp. It moves a little, as if in the wind, in steps like a paper figure of an
// animated film. Few steps cost little: without a graphics chip, each one draws this part of the screen again.
class BackdropFigure final : public Graphic {
 public:
  bool moves = true;
  void Show(const LightBox& newBox, int width, int height);  // the size of the backdrop's picture, in pixels
  void Hide();
  void OnUpdate() override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  LightBox box;
  Vec2 pictureSize;
  core::Rect place, room;  // in pixels of the picture
  int step = 0;

 public:
  using Authored = Fields<Graphic>;
};

}  // namespace lumaro
