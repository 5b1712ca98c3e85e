#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// A picture that is drawn anew from a row of loudnesses, one for each of its bars.
class EqualizerCore : public Graphic {
 public:
  std::span<const float> Samples() const { return samples; }
  void SetSamples(std::span<const float> values) {
    samples.assign(values.begin(), values.end());
    MarkVerticesDirty();
  }

 protected:
  std::vector<float> samples;
};

}  // namespace lumaro
