#pragma once
#include "game/rhythmgame/music/BaseSongEqualizerElement.h"

namespace lumaro {

class EqualizerCore;
class VantorFeatureScaling;

// Shows bars in the menus that move to the music, in a row or a circle. It has more bars than measured values. It fills
// them with copies, a little noise and repetitions in both directions.
class AudioEqualizerElement final : public BaseSongEqualizerElement {
 public:
  AudioEqualizerElement() : BaseSongEqualizerElement(/*bars=*/32) {}
  void MusicEQChanged(std::span<const float> values) override;
  void Clear() override;
  void OnUpdate() override;

 private:
  int NumBars() const;
  void Clone(std::span<const float> values);
  void AddNoise();
  void SpreadOverBars();
  void Show();

  Inject<VantorFeatureScaling> featureScaling{optional};
  std::vector<Ref<EqualizerCore>> equalizerCores;
  int numVisualSamples = 128;
  // Additional copies of each measured value; the number of copies that are lower.
  int numClonedSamples = 0, numLowSamples = 0;
  int lowSamplePercentage = 30, sampleNoisePercentage = 0;
  float noiseSpeed = 0.25f;  // 1: ten changes per second
  bool smoothSamples = false;
  float smoothRatio = 0;
  bool mirrorSamplesOnWrap = true, makeSymmetrical = false;
  int barRotationStartOffset = 0;                   // the bar with the lowest frequency
  bool rotateBarIndex = false, rotateRoot = false;  // moves the pattern along the bars; rotates the whole object
  float barChangePerSecond = 1, degreesPerSecond = 1;

  std::vector<float> realSamples, randomSamples, samplesForVisual;
  float barRotateOffset = 0, rotationAngle = 0;
  std::int64_t currentNoiseId = -1;

 public:
  using Authored =
      Fields<BaseSongEqualizerElement, &AudioEqualizerElement::equalizerCores, &AudioEqualizerElement::numVisualSamples,
             &AudioEqualizerElement::numClonedSamples, &AudioEqualizerElement::numLowSamples,
             &AudioEqualizerElement::lowSamplePercentage, &AudioEqualizerElement::sampleNoisePercentage,
             &AudioEqualizerElement::noiseSpeed, &AudioEqualizerElement::smoothSamples,
             &AudioEqualizerElement::smoothRatio, &AudioEqualizerElement::mirrorSamplesOnWrap,
             &AudioEqualizerElement::makeSymmetrical, &AudioEqualizerElement::barRotationStartOffset,
             &AudioEqualizerElement::rotateBarIndex, &AudioEqualizerElement::rotateRoot,
             &AudioEqualizerElement::barChangePerSecond, &AudioEqualizerElement::degreesPerSecond>;
};

}  // namespace lumaro
