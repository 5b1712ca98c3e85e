#include "game/frontend/rewardinfo/effects/GreatMoment.h"

#include "engine/tween/Tweens.h"
#include "game/frontend/rewardinfo/effects/LightRays.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"

namespace lumaro {

void GreatMoment::Present() {
  constexpr float kUntilSeen = 0.1f, kGrowing = 0.45f, kUntilBurst = 0.24f;  // seconds
  constexpr int kFlakes = 60;
  for (const Ref<Object>& moved : {Ref<Object>(thing), Ref<Object>(rays)}) Tweens::KillAll(moved);
  thing->SetLocalScale({0.15f, 0.15f, 1});
  rays->SetTint({1, 1, 1, 0});
  ScaleTo(*thing, {1, 1, 1}, kGrowing).Ease(EaseKind::OutBack).Delay(kUntilSeen);
  FadeTo(*rays, 1, kGrowing).Delay(kUntilSeen);
  // A page that is loaded ahead is hidden again before the burst.
  CallLater(kUntilBurst, {flakes, [this] {
                            if (ActiveInHierarchy()) flakes->Burst(kFlakes);
                          }});
}

}  // namespace lumaro
