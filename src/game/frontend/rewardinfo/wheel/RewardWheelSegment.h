#pragma once
#include "engine/ui/Graphic.h"
#include "game/config/values/RowId.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelLayout.h"

namespace lumaro {

class NoxAudio;
class RewardElement;

// One segment of the wheel with its prize. It points upwards from the middle of its rectangle. Rarer prizes have a
// lighter background.
class RewardWheelSegment final : public Graphic {
 public:
  void Populate(const RewardSegmentData& slot, int numSegments);
  const RewardSegmentData& Slot() const { return data; }
  void SetClaimed(bool claimed);  // for prizes that can be won only once
  void ChosenToLand();            // called when the wheel slows down to stop here
  void Landed();                  // called when it has stopped here
  void SetLit(bool isLit);        // true when the wheel has stopped here

  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  Inject<NoxAudio> audio;

  Ref<RewardElement> rewardElement;
  Ref<SceneObject> claimedGO;  // can be null
  RowId landTargetAudioTrigger, landedAudioTrigger;
  RewardSegmentData data;
  float share = 0;  // as a share of the complete wheel
  bool lit = false;

 public:
  using Authored = Fields<Graphic, &RewardWheelSegment::rewardElement, &RewardWheelSegment::claimedGO,
                          &RewardWheelSegment::landTargetAudioTrigger, &RewardWheelSegment::landedAudioTrigger>;
};

}  // namespace lumaro
