#pragma once
#include "engine/ui/Graphic.h"
#include "game/frontend/rewards/wheel/RewardWheelLayout.h"

namespace lumaro {

class NoxAudio;
class RewardElement;

// One wedge of a wheel with its prize; it points up from the middle of its rectangle. The rarer, the lighter its paper.
class RewardWheelSegment final : public Graphic {
 public:
  void Populate(const RewardSegmentData& slot, int numSegments);
  const RewardSegmentData& Slot() const { return data; }
  void SetClaimed(bool claimed);  // it could be won only once
  void ChosenToLand();            // the wheel begins to brake for it
  void SetLit(bool isLit);        // the wheel has stopped on it

  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  Inject<NoxAudio> audio;

  Ref<RewardElement> rewardElement;
  Ref<SceneObject> claimedGO;
  std::vector<std::string> landTargetAudioTriggers;  // by tier, from the rarest; further tiers are silent
  RewardSegmentData data;
  float share = 0;  // of the whole wheel
  bool lit = false;

 public:
  using Authored = Fields<Graphic, &RewardWheelSegment::rewardElement, &RewardWheelSegment::claimedGO,
                          &RewardWheelSegment::landTargetAudioTriggers>;
};

}  // namespace lumaro
