#pragma once
#include "engine/scene/SceneObject.h"
#include "game/config/values/RowId.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class NoxAudio;
class RewardWheel3D;

class BaseWheelRotationUpdateListener : public Component {
 public:
  // Both values are in segments, clockwise. Whole numbers are the borders between segments.
  virtual void UpdateWheelRotation(float before, float after) = 0;
  using Authored = Fields<Component>;
};

// Plays the sounds of a turning wheel: a tick at each border that passes the pointer, and a sound that depends on the
// speed.
class RewardWheelSpinMonitor final : public Component {
 public:
  void Follow(RewardWheel3D& wheel) { rewardWheel3D = &wheel; }
  void OnLateUpdate() override;

 private:
  static constexpr std::size_t UPDATE_COUNT_FOR_SPEED = 3;

  float MeanSpeed(float degrees, float seconds);

  Inject<NoxAudio> audio;
  Inject<config::GameConfig> gameConfig;
  Ref<RewardWheel3D> rewardWheel3D;
  RowId segmentChangeAudioTriggerId;
  std::vector<Ref<BaseWheelRotationUpdateListener>> rotationListeners;
  // The sound parameter reaches MaxRotationRTPC at a speed of MaxRotationToConvertToRTPC degrees per second.
  float MaxRotationRTPC = 100, MaxRotationToConvertToRTPC = 800;
  std::optional<float> previousWheelRotation;
  std::array<float, UPDATE_COUNT_FOR_SPEED> speeds{};  // the speeds of the last frames, in degrees per second
  std::size_t samplesTaken = 0;

 public:
  using Self = RewardWheelSpinMonitor;
  using Authored = Fields<Component, &Self::segmentChangeAudioTriggerId, &Self::rotationListeners,
                          &Self::MaxRotationRTPC, &Self::MaxRotationToConvertToRTPC>;
};

// The wheel's pointer. Each border pushes it aside. When the border has passed, the pointer snaps back.
class ClackerWheelRotationUpdateListener final : public BaseWheelRotationUpdateListener {
 public:
  void UpdateWheelRotation(float before, float after) override;

 private:
  void PlaySnapSFX();

  Inject<NoxAudio> audio;

  RowId clackerSnapAudioId;
  float maxRotation = 28;    // degrees
  float notchWidth = 0.2f;   // a share of the segment, before each border
  float snapBackSpeed = 3;   // full deflections per second
  float rotationAmount = 0;  // -1 to 1

 public:
  using Self = ClackerWheelRotationUpdateListener;
  using Authored = Fields<BaseWheelRotationUpdateListener, &Self::maxRotation, &Self::notchWidth, &Self::snapBackSpeed,
                          &Self::clackerSnapAudioId>;
};

}  // namespace lumaro
