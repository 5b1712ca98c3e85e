#pragma once
#include <span>

namespace lumaro {

// Mixes each sample with its two neighbours. The first and the last sample are also neighbours. With a ratio of 1, the
// neighbours have no influence.
inline void SmoothRing(std::span<float> samples, float smoothRatio) {
  constexpr float kSide = 0.242f, kMiddle = 0.399f;
  if (samples.empty()) return;
  const float first = samples.front();
  float before = samples.back();
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const float own = samples[i], after = i + 1 < samples.size() ? samples[i + 1] : first;
    samples[i] = (1 - smoothRatio) * kSide * (std::exchange(before, own) + after) + (1 + smoothRatio) * kMiddle * own;
  }
}

}  // namespace lumaro
