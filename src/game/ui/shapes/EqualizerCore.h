#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// The base class for shapes that show the volume of the music. It has one sample for each bar.
class EqualizerCore : public FlowImageCore {
 public:
  void SetSamples(std::span<const float> values);
  std::span<const float> Samples() const { return samples; }
  using Authored = Fields<FlowImageCore>;

 private:
  std::vector<float> samples;
};

// Draws bars in a row or around a circle. Rectangle: the bars start at the lower edge. Line: they grow up and down from
// the middle.
class AudioEqualizerCore final : public EqualizerCore {
 public:
  enum class EqualizerShape { Rectangle, Line, Circle };
  struct EqualizerInfo {
    EqualizerShape shape = EqualizerShape::Rectangle;
    float gapFraction = 0;            // as a share of the whole length
    float shapeOffsetMultiplier = 0;  // for Circle: the length of a full bar, in radii
    using Authored =
        Fields<void, &EqualizerInfo::shape, &EqualizerInfo::gapFraction, &EqualizerInfo::shapeOffsetMultiplier>;
  };
  void OnPopulateMesh(MeshBuilder& mesh) override;

 private:
  void DrawRow(MeshBuilder& mesh) const;
  void DrawCircle(MeshBuilder& mesh) const;
  EqualizerInfo equalizerInfo;

 public:
  using Authored = Fields<EqualizerCore, &AudioEqualizerCore::equalizerInfo>;
};

}  // namespace lumaro
