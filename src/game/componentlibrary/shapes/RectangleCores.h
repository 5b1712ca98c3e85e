#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Scales the sprite so that the part inside its borders is fully visible and not distorted. The borders fill the
// remaining space and are cut off at the edges.
class FrameCore final : public FlowImageCore {
 public:
  Vec2 MinUV, MaxUV;  // the part of the texture from the last calculation
  void CalculateMinMaxUV(Rect place);
  void OnPopulateMesh(MeshBuilder& mesh) override;
  using Authored = Fields<FlowImageCore>;

 private:
  // The rectangle of the whole sprite, so that its inner part just fits; nullopt without an inner part.
  std::optional<Rect> WholeSpriteOver(Rect place);
};

// Draws the sprite without a part of each side. The values are shares of its size.
class ClipCore final : public FlowImageCore {
 public:
  void SetClip(float left, float right, float top, float bottom);
  bool PreloadVertexData() const override { return true; }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  float ClipLeft = 0, ClipRight = 0, ClipTop = 0, ClipBottom = 0;

 public:
  using Authored =
      Fields<FlowImageCore, &ClipCore::ClipLeft, &ClipCore::ClipRight, &ClipCore::ClipTop, &ClipCore::ClipBottom>;
};

// Draws a rectangle with tabs at its sides. The picture covers the rectangle and the tabs.
class ExtrusionCore final : public FlowImageCore {
 public:
  enum class RectangleSide { Left, Top, Right, Bottom };
  struct ExtrusionInfo {
    RectangleSide Side = RectangleSide::Left;
    float MinPos = 0, MaxPos = 0;  // as shares of that side
    float Distance = 0;            // units
    bool Visible = true;
    using Authored = Fields<void, &ExtrusionInfo::Side, &ExtrusionInfo::MinPos, &ExtrusionInfo::MaxPos,
                            &ExtrusionInfo::Distance, &ExtrusionInfo::Visible>;
  };
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  std::vector<ExtrusionInfo> extrusionInfos;

 public:
  using Authored = Fields<FlowImageCore, &ExtrusionCore::extrusionInfos>;
};

// Draws the sprite and fills the area around it with the colour of its corner. With a sprite that has a hole, this
// darkens everything except the hole.
class SpotlightCore final : public FlowImageCore {
 public:
  bool PreloadVertexData() const override { return true; }
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  float extrusionLength = 100;

 public:
  using Authored = Fields<FlowImageCore, &SpotlightCore::extrusionLength>;
};

}  // namespace lumaro
