#include "game/rhythmgame/visuals/notes/HitBurst.h"

#include "core/time/FrameClock.h"
#include "engine/tween/Ease.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

void HitBurst::SetTransformScale(float laneWidth) {
  auto shape = [&](const Ref<RhythmGameSpriteElement>& sprite, float lanes) {
    sprite->Initialise(trackSplineData->PixelsPerUnit());
    sprite->Create(lanes * laneWidth, sprite->GetHeightForWidth(lanes * laneWidth));
  };
  shape(slot, 1);
  shape(glow, 1.6f);
  for (const Ref<RhythmGameSpriteElement>& ring : rings) shape(ring, 1.3f);
  Initialise();
}

void HitBurst::Initialise() {
  time = -1;
  Owner()->SetActive(false);
}

void HitBurst::DoHitAnimation() {
  time = 0;
  trackSplineData->PositionAndOrientTransformOnSpline(trackSplineData->SplineProgressOfPerfect, Placement()->Parent()->Position().x, 0, *Placement());
  Owner()->SetActive(true);
  Show(0);
  flakes->Clear(/*withChildren=*/false);
  flakes->Play(/*withChildren=*/false);
}

void HitBurst::OnUpdate() {
  if (time < 0) return;
  time += FrameClock::Current().DeltaTime();
  if (time < duration) Show(time / duration);
  else Initialise();
}

void HitBurst::Show(float share) {
  const float left = 1 - Evaluate(EaseKind::InQuad, share, 1), spread = Evaluate(EaseKind::OutCubic, share, 1);
  slot->SetAlpha(left);
  glow->SetAlpha(left);
  float size = 0.9f;
  for (const Ref<RhythmGameSpriteElement>& ring : rings) {
    const float scale = size + 0.35f * spread;
    ring->Placement()->SetLocalScale({scale, 1, scale});
    ring->SetAlpha(left * 0.7f);
    size += 0.2f;
  }
}

}  // namespace lumaro
