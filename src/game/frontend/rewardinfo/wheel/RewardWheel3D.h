#pragma once
#include "engine/ui/PointerEvents.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelLayout.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class EngineFactory;
class NoxAudio;
class PaperFlakes;
class RewardWheelScene;
class RewardWheelSegment;
namespace logic {
class TieredGachasSystem;
}

// A wheel of prizes. It turns slowly, the player can turn it with a finger, and it reports taps on prizes. A spin does
// not decide anything: the reward is already known, and the wheel stops there. The disc itself is a RewardWheelScene,
// whose picture this object shows. Template: Managed/rewards/Wheel. Angles are in degrees, clockwise, and the pointer
// is at the top.
class RewardWheel3D final
    : public UIElement,
      public IBeginDrag,
      public IDrag,
      public IPointerDown,
      public IPointerUp,
      public IPointerClick {
 public:
  Callback<config::BaseRewardTemplate*> RewardClicked;

  // Call this once. If `randomSeed` is missing, the seed of the reward set is used.
  void Setup(const Ptr<config::TieredGachaRewardsSet>& gachaRewards,
             const Ptr<vantor::model::TieredGachaDataTO>& gachaData, std::optional<int> randomSeed = {});
  // If `skippable`, a touch makes the spin faster.
  Task<> SpinToClaim(Ptr<config::BaseRewardTemplate> reward, int ticketsUsed, bool skippable);
  void ZoomCamBackOut();  // call it when the reward has been presented
  bool IsLarge() const;   // from the start of a spin until the camera has moved back

  int NumSegments() const { return numSegments; }
  float Rotation() const { return rotation; }  // not limited to 360 degrees
  config::BaseRewardTemplate* RewardAtPointer() const { return RewardAt(0); }

  void OnInjected() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void OnUpdate() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  Task<> EnterCoinsTask(int coins);
  Task<> SpinUp();
  Task<> SpinDown(float finalRotation);
  int PrepSegmentToSpinTo(const Ptr<config::BaseRewardTemplate>& reward, int chance);
  void UpdateClaimedStates();
  void SetRotation(float degrees);
  void MoveCamera(const Ref<AnimationClip>& clip);
  void ApproachSpeed(float speed, float rate);  // degrees per second; `rate`: the share of the way, per second
  float DegreesPerSegment() const { return 360.0f / static_cast<float>(numSegments); }
  float FrameSeconds() const;
  std::optional<float> AngleOf(const PointerEvent& event) const;  // nullopt: the position is not on the prizes
  std::optional<Vec2> PlaceOnDisc(const PointerEvent& event) const;
  config::BaseRewardTemplate* RewardAt(float angle) const;

  Inject<EngineFactory> engineFactory;
  Inject<config::GameConfig> gameConfig;
  Inject<NoxAudio> audio;
  Inject<logic::TieredGachasSystem> tieredGachas;
  Inject<logic::VexorPlayerData> playerData;

  Ref<RawImage> image;
  Ref<RewardWheelScene> scenePrefab;
  Ref<RectTransform> coinEnterPrefab;
  Ref<PaperFlakes> landedVfx;
  int numSegments = 32;
  float skipSpeed = 3, coinsCountMulti = 1;
  float spinSpeed = 620, idealRotation = -0.1f;  // degrees per second: during a spin, and otherwise
  float spinMinSecs = 0.6f, postSpinLandDelaySecs = 1;
  // How fast the speed adapts to the finger, and how fast it returns to normal from a higher and from a lower speed.
  float rotationDragThrowSpeed = 10, rotationSlowDownSpeed = 1, rotationSpeedUpSpeed = 0.5f;

  Ref<RewardWheelScene> scene;
  Ptr<config::TieredGachaRewardsSet> rewardsSet;
  Ptr<vantor::model::TieredGachaDataTO> gachaDataTO;
  std::vector<Ref<RewardWheelSegment>> segments;
  int randomSetupSeed = 0;
  float rotation = 0, rotationSpd = 0, lastRotation = 0, speedUp = 1;
  double touchedDownTime = 0;
  std::optional<float> touchedAngle;  // the angle of the finger that holds the wheel
  int touchedBy = 0;                  // the finger that touched the wheel last; others do not turn it
  bool claiming = false, holdsStill = false, canSkip = false;

 public:
  using Self = RewardWheel3D;
  using Authored =
      Fields<UIElement, &Self::image, &Self::scenePrefab, &Self::coinEnterPrefab, &Self::landedVfx, &Self::numSegments,
             &Self::skipSpeed, &Self::coinsCountMulti, &Self::spinSpeed, &Self::idealRotation, &Self::spinMinSecs,
             &Self::postSpinLandDelaySecs, &Self::rotationDragThrowSpeed, &Self::rotationSlowDownSpeed,
             &Self::rotationSpeedUpSpeed>;
};

}  // namespace lumaro
