#pragma once
#include "game/rhythmgame/equaliser/BaseSongEqualizerElement.h"

namespace lumaro {

class EqualizerCore;
class VantorFeatureScaling;

// A row or ring of bars in the menus that dances to a song. It makes many bars of the few that are measured: by copies,
// a little noise, and by going through them forwards and backwards.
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
  int numClonedSamples = 0, numLowSamples = 0;  // more copies of each measured bar; how many of all are lower
  int lowSamplePercentage = 30, sampleNoisePercentage = 0;
  float noiseSpeed = 0.25f;  // 1: ten changes in a second
  bool smoothSamples = false;
  float smoothRatio = 0;
  bool mirrorSamplesOnWrap = true, makeSymmetrical = false;
  int barRotationStartOffset = 0;                   // the bar with the lowest tone
  bool rotateBarIndex = false, rotateRoot = false;  // the pattern travels; the whole turns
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
