#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config.fwd.h"

namespace lumaro {

class NoxAudio;
class RewardWheel3D;

class BaseWheelRotationUpdateListener : public Component {
 public:
  // In segments, clockwise; whole numbers are seams.
  virtual void UpdateWheelRotation(float before, float after) = 0;
  using Authored = Fields<Component>;
};

// Lets a wheel be heard, whoever turns it: a tick at each seam that passes the pointer, and its speed for the sound.
class RewardWheelSpinMonitor final : public Component {
 public:
  void OnLateUpdate() override;

 private:
  static constexpr std::size_t UPDATE_COUNT_FOR_SPEED = 3;

  float MeanSpeed(float degrees, float seconds);

  Inject<NoxAudio> audio;
  Inject<config::GameConfig> gameConfig;
  Ref<RewardWheel3D> rewardWheel3D;
  std::vector<Ref<BaseWheelRotationUpdateListener>> rotationListeners;
  // the sound's number, from so many degrees a second on
  float MaxRotationRTPC = 100, MaxRotationToConvertToRTPC = 800;
  std::optional<float> previousWheelRotation;
  std::array<float, UPDATE_COUNT_FOR_SPEED> speeds{};  // of the latest frames, degrees a second
  std::size_t samplesTaken = 0;

 public:
  using Self = RewardWheelSpinMonitor;
  using Authored = Fields<Component, &Self::rewardWheel3D, &Self::rotationListeners, &Self::MaxRotationRTPC,
                          &Self::MaxRotationToConvertToRTPC>;
};

// The pointer itself. Each seam pushes it aside as it comes near, and it snaps back when that has passed.
class ClackerWheelRotationUpdateListener final : public BaseWheelRotationUpdateListener {
 public:
  void UpdateWheelRotation(float before, float after) override;

 private:
  void PlaySnapSFX();

  Inject<NoxAudio> audio;

  std::string clackerSnapAudioId;
  float maxRotation = 28;    // degrees
  float notchWidth = 0.2f;   // of a segment, before each seam
  float snapBackSpeed = 6;   // whole deflections a second
  float rotationAmount = 0;  // -1 to 1

 public:
  using Self = ClackerWheelRotationUpdateListener;
  using Authored = Fields<BaseWheelRotationUpdateListener, &Self::maxRotation, &Self::notchWidth, &Self::snapBackSpeed,
                          &Self::clackerSnapAudioId>;
};

}  // namespace lumaro
