#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// A shape made of the music's loudness, one sample for each bar.
class EqualizerCore : public FlowImageCore {
 public:
  void SetSamples(std::span<const float> values);
  std::span<const float> Samples() const { return samples; }
  using Authored = Fields<FlowImageCore>;

 private:
  std::vector<float> samples;
};

// Bars that stand on the image's lower edge, grow from its middle line, or point outwards from a circle.
class AudioEqualizerCore final : public EqualizerCore {
 public:
  enum class EqualizerShape { Rectangle, Line, Circle };
  struct EqualizerInfo {
    EqualizerShape shape = EqualizerShape::Rectangle;
    float gapFraction = 0;            // of the whole length
    float shapeOffsetMultiplier = 0;  // how long a full bar on the circle is, in radii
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
