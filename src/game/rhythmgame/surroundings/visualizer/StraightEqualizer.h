#pragma once
#include <atomic>

#include "core/random/QVRandom.h"
#include "engine/render/MeshRenderer.h"
#include "game/app/LateInjectableEngineBehaviour.h"
#include "game/rhythmgame/music/IMusicEQController.h"

namespace lumaro {

class VantorFeatureScaling;

// Sixteen bars in a row. They grow in both directions from their centre and move to the music. Neighbouring bars
// influence each other, and random noise keeps them moving. The equaliser's thread calculates the vertices.
class StraightEqualizer final : public LateInjectableEngineBehaviour, public IMusicEQChangeListener {
 public:
  static constexpr int NUM_VISUALIZER_BARS_PER_TRACK = 16;

  Color ColorA() const { return colorA; }  // the colour of the first bar
  Color ColorB() const { return colorB; }  // the colour of the last bar
  void SetColors(Color first, Color last);
  void MusicEQChanged(std::span<const float> values) override;
  void Thread_EqDataUpdated(std::span<const float> values) override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  using Samples = std::array<float, NUM_VISUALIZER_BARS_PER_TRACK>;
  void LateInjectStart() override;
  void BuildMesh();
  void MoveBars(const Samples& samples);
  void RefreshColors();
  void AddNoise(Samples& samples);

  Inject<IMusicEQController> musicEQController{optional};
  Inject<VantorFeatureScaling> featureScaling;

  Ref<MeshHolder> meshFilter;
  Ref<MeshRenderer> meshRenderer;
  Ref<Sprite> sprite;
  Color colorA, colorB;
  float maxHeight = 0.5f, minHeightRatio = 2, widthPerBar = 0.3f, barSpacing = 0.15f;
  bool applyStartFade = false;
  float startFadeEndFraction = 0.2f;
  // The noise changes 10 * noiseSpeed times per second.
  float lowSamplePercentage = 30, sampleNoisePercentage = 19, noiseSpeed = 1;
  int numLowSamples = 0;
  bool smoothSamples = true;
  float smoothRatio = 0.25f;

  Ref<Mesh> mesh;
  std::vector<Vec3> vertices;  // written by the equaliser's thread and read by the main thread, one number at a time
  std::atomic<bool> processingEnabled = true;
  std::array<std::atomic<float>, NUM_VISUALIZER_BARS_PER_TRACK> nextRandomSamples{};  // 0 to 1
  std::atomic<std::int64_t> latestNoiseId = -1;
  std::int64_t currentNoiseId = -1;
  Samples randomSamples{};
  core::QVRandom random{1};
  bool listens = false;

 public:
  using Authored =
      Fields<LateInjectableEngineBehaviour, &StraightEqualizer::meshFilter, &StraightEqualizer::meshRenderer,
             &StraightEqualizer::sprite, &StraightEqualizer::colorA, &StraightEqualizer::colorB,
             &StraightEqualizer::maxHeight, &StraightEqualizer::minHeightRatio, &StraightEqualizer::widthPerBar,
             &StraightEqualizer::barSpacing, &StraightEqualizer::applyStartFade,
             &StraightEqualizer::startFadeEndFraction, &StraightEqualizer::lowSamplePercentage,
             &StraightEqualizer::sampleNoisePercentage, &StraightEqualizer::noiseSpeed,
             &StraightEqualizer::numLowSamples, &StraightEqualizer::smoothSamples, &StraightEqualizer::smoothRatio>;
};

}  // namespace lumaro
