#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Always shows all that lies within the sprite's borders, never squeezed; of the borders as much as fills the image.
class FrameCore final : public FlowImageCore {
 public:
  Vec2 MinUV, MaxUV;  // the part of the texture that was last drawn or calculated
  void CalculateMinMaxUV(Rect place);
  void OnPopulateMesh(MeshBuilder& mesh) override;
  using Authored = Fields<FlowImageCore>;

 private:
  std::optional<Rect> WholeSpriteOver(Rect place);  // as large as lets its inner part just fit; none without one
};

// The sprite with a share of each side cut away.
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

// The rectangle with tabs that stick out of its sides; the picture is spread over all of it.
class ExtrusionCore final : public FlowImageCore {
 public:
  enum class RectangleSide { Left, Top, Right, Bottom };
  struct ExtrusionInfo {
    RectangleSide Side = RectangleSide::Left;
    float MinPos = 0, MaxPos = 0;  // shares of that side
    float Distance = 0;            // units, outwards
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

// The sprite, and all around it the colour of its corner: one with a hole darkens everything else.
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
