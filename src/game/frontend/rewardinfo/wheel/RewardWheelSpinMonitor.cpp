#include "game/frontend/rewardinfo/wheel/RewardWheelSpinMonitor.h"

#include "core/time/FrameClock.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewardinfo/wheel/RewardWheel3D.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void RewardWheelSpinMonitor::OnLateUpdate() {
  if (!rewardWheel3D) return;
  const float now = rewardWheel3D->Rotation(), previous = std::exchange(previousWheelRotation, now).value_or(now);
  const auto inSegments = [this](float degrees) {
    return degrees * static_cast<float>(rewardWheel3D->NumSegments()) / 360 + 0.5f;
  };
  const float before = inSegments(previous), after = inSegments(now), seconds = FrameClock::Current().DeltaTime();
  const config::AudioTemplate& sounds = *gameConfig->Audio;
  if (std::floor(before) != std::floor(after)) audio->PostTrigger(segmentChangeAudioTriggerId);
  if (sounds.PrizeWheelSpinSpeed && seconds > 0)
    audio->PostRtpc(
        sounds.PrizeWheelSpinSpeed->rtpcId,
        MaxRotationRTPC * std::min(1.0f, MeanSpeed(std::abs(now - previous), seconds) / MaxRotationToConvertToRTPC));
  for (const auto& listener : rotationListeners) listener->UpdateWheelRotation(before, after);
}

float RewardWheelSpinMonitor::MeanSpeed(float degrees, float seconds) {
  speeds[samplesTaken++ % speeds.size()] = degrees / seconds;
  float sum = 0;
  for (float speed : speeds) sum += speed;
  return sum / static_cast<float>(std::min(samplesTaken, speeds.size()));
}

void ClackerWheelRotationUpdateListener::PlaySnapSFX() { audio->PostTrigger(clackerSnapAudioId); }

void ClackerWheelRotationUpdateListener::UpdateWheelRotation(float before, float after) {
  const float direction = after >= before ? 1 : -1;
  const float toSeam = direction > 0 ? std::ceil(after) - after : after - std::floor(after);
  const float pushed =
      after == before ? 0
      : std::floor(before) != std::floor(after)
          ? 1
          : std::max(0.0f, 1 - toSeam / notchWidth);
  if (std::floor(before) != std::floor(after)) PlaySnapSFX();
  const float sprungBack = std::max(0.0f, std::abs(rotationAmount) - snapBackSpeed * FrameClock::Current().DeltaTime());
  rotationAmount = pushed > sprungBack ? direction * pushed : std::copysign(sprungBack, rotationAmount);
  Placement()->SetLocalRotation(Quat::Euler({0, 0, maxRotation * rotationAmount}));
}

}  // namespace lumaro
