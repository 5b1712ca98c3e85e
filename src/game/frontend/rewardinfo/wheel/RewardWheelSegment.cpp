#include "game/frontend/rewardinfo/wheel/RewardWheelSegment.h"

#include <numbers>

#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/ui/widgets/ShapeMesh.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

static constexpr float kHub = 0.2f, kSeam = 0.0012f;  // as a share of the radius, and of a full turn
static constexpr float kLamp = 9, kRim = 32;  // the radius of a lamp, and the width of the rim around the prizes

void RewardWheelSegment::Populate(const RewardSegmentData& slot, int numSegments) {
  data = slot;
  share = 1 / static_cast<float>(numSegments);
  rewardElement->Setup(slot.Reward.get());
  MarkVerticesDirty();
}

void RewardWheelSegment::SetClaimed(bool claimed) {
  SetActiveIfExists(claimedGO, claimed);
  rewardElement->GetComponent<CanvasGroup>()->SetAlpha(claimed ? 0.42f : 1);
}

void RewardWheelSegment::ChosenToLand() { audio->PostTrigger(landTargetAudioTrigger); }

void RewardWheelSegment::Landed() { audio->PostTrigger(landedAudioTrigger); }

void RewardWheelSegment::SetLit(bool isLit) {
  lit = isLit;
  MarkVerticesDirty();
}

void RewardWheelSegment::PopulateMesh(MeshBuilder& mesh) {
  const Rect area = Area().Rect();
  const float radius = area.width / 2, depth = radius * (1 - kHub);
  const float sheet = data.Tier == 0 ? 3 : 1 + 1.2f / static_cast<float>(data.Tier);
  const Color paper = lit ? light::kLampEdge : Theme::CurrentPapers().Between(sheet);
  ShapeMesh shapes(mesh, *this);
  shapes.Ring(area.Center(), radius - depth / 2, depth, paper, kSeam - share / 2, share - 2 * kSeam);

  // Two lamps on the rim: the one beside the border to the next segment burns, the other one only when the wheel stops
  // here.
  for (const float from : {0.0f, share / 2}) {
    const float angle = from * 2 * std::numbers::pi_v<float>;
    const Vec2 middle = area.Center() + Vec2{std::sin(angle), std::cos(angle)} * (radius + kRim / 2);
    const Rect lamp{middle.x - kLamp, middle.y - kLamp, 2 * kLamp, 2 * kLamp};
    const bool burns = lit || from > 0;
    if (burns)
      shapes.Halo(lamp, kLamp, 2 * kLamp, {light::kLampEdge.r, light::kLampEdge.g, light::kLampEdge.b, 0.5f}, kLamp);
    shapes.Fill(lamp, kLamp, burns ? light::kLamp : Mixed(light::kLampEdge, Theme::Ground(), 0.6f));
  }
}

}  // namespace lumaro
