#include "game/rhythmgame/music/AudioEqualizerElement.h"

#include "core/time/FrameClock.h"
#include "engine/app/Random.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/music/SmoothRing.h"
#include "game/ui/shapes/EqualizerCore.h"

namespace lumaro {

int AudioEqualizerElement::NumBars() const {
  const float share = featureScaling ? featureScaling->EqualiserSimplification() : 1;
  return std::max(1, share > 0 && share < 1 ? static_cast<int>(std::ceil(share * static_cast<float>(numVisualSamples)))
                                            : numVisualSamples);
}

void AudioEqualizerElement::Clear() {
  samplesForVisual.assign(NumBars(), 0);
  Show();
}

void AudioEqualizerElement::MusicEQChanged(std::span<const float> values) {
  Clone(values);
  if (realSamples.empty()) return;
  if (smoothSamples) SmoothRing(realSamples, smoothRatio);
  AddNoise();
  SpreadOverBars();
  Show();
}

void AudioEqualizerElement::Clone(std::span<const float> values) {
  realSamples.clear();
  for (float value : values)
    for (int copy = 0; copy <= numClonedSamples; ++copy)
      realSamples.push_back(copy < numLowSamples ? value * static_cast<float>(lowSamplePercentage) / 100 : value);
}

void AudioEqualizerElement::AddNoise() {
  const auto noiseId =
      static_cast<std::int64_t>(std::nearbyint(FrameClock::Current().RealtimeSinceStartup() * 10 * noiseSpeed));
  const bool isNew = std::exchange(currentNoiseId, noiseId) != noiseId;
  randomSamples.resize(realSamples.size());
  for (std::size_t i = 0; i < realSamples.size(); ++i) {
    if (isNew)
      randomSamples[i] = realSamples[i] * static_cast<float>(sampleNoisePercentage) / 100 * Random::Range(-1.0f, 1.0f);
    realSamples[i] += randomSamples[i];
  }
}

void AudioEqualizerElement::SpreadOverBars() {
  const int bars = NumBars(), samples = static_cast<int>(realSamples.size());
  const int first = static_cast<int>(std::floor(barRotateOffset)) + barRotationStartOffset;
  samplesForVisual.resize(bars);
  auto bar = [&](int index) -> float& { return samplesForVisual[(index % bars + bars) % bars]; };
  for (int step = 0; step < (makeSymmetrical ? (bars + 1) / 2 : bars); ++step) {
    const bool backwards = mirrorSamplesOnWrap && step / samples % 2 == 1;
    bar(first + step) = realSamples[backwards ? samples - 1 - step % samples : step % samples];
    if (makeSymmetrical) bar(first - 1 - step) = bar(first + step);
  }
}

void AudioEqualizerElement::Show() {
  for (const Ref<EqualizerCore>& core : equalizerCores)
    if (core) core->SetSamples(samplesForVisual);
}

void AudioEqualizerElement::OnUpdate() {
  const float seconds = FrameClock::Current().DeltaTime();
  if (rotateBarIndex) barRotateOffset += barChangePerSecond * seconds;
  if (!rotateRoot) return;
  rotationAngle = std::fmod(rotationAngle + degreesPerSecond * seconds, 360.0f);
  Placement()->SetLocalRotation(Quat::Euler({0, 0, rotationAngle}));
}

}  // namespace lumaro
