#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The base class for objects that move with a frequency range of the music. 0 is silent and 1 is loud.
class VisualizerFrequency : public Component {
 public:
  virtual void UpdateFrequencyValue(float value) {}
  using Authored = Fields<Component>;
};

class VisualizerFrequencyRotator final : public VisualizerFrequency {
 public:
  void UpdateFrequencyValue(float value) override { softenedValue = value; }
  void OnUpdate() override;

 private:
  float baseRotationSpeed = 10, visualiserExtraAngle = 10;  // degrees per second; degrees
  float baseRotation = 0, softenedValue = 0;

 public:
  using Authored = Fields<VisualizerFrequency, &VisualizerFrequencyRotator::baseRotationSpeed,
                          &VisualizerFrequencyRotator::visualiserExtraAngle>;
};

class VisualizerFrequencyScaler final : public VisualizerFrequency {
 public:
  void UpdateFrequencyValue(float value) override;
  void OnStarted() override { RememberScale(); }

 private:
  void RememberScale();

  float minScale = 1, maxScale = 2;
  std::optional<Vec3> originalScale;

 public:
  using Authored =
      Fields<VisualizerFrequency, &VisualizerFrequencyScaler::minScale, &VisualizerFrequencyScaler::maxScale>;
};

// Passes a value on to several objects.
class FrequencyRangeListener final : public Component {
 public:
  void UpdateValue(float value) {
    for (const Ref<VisualizerFrequency>& each : visualizers)
      if (each) each->UpdateFrequencyValue(value);
  }

 private:
  std::vector<Ref<VisualizerFrequency>> visualizers;

 public:
  using Authored = Fields<Component, &FrequencyRangeListener::visualizers>;
};

}  // namespace lumaro
