#include "game/rhythmgame/visuals/notes/HitBursts.h"

#include "core/time/FrameClock.h"
#include "engine/tween/Ease.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

void HitBurst::SetupForLane(int laneIndex) {
  const float lane = trackSplineBeatmapData->LaneWidth,
              side = trackSplineBeatmapData->GetTrackWidthMultiplierForLaneCenter(laneIndex) *
                     trackSplineData->FullTrackWidth();
  trackSplineData->PositionAndOrientTransformOnSpline(trackSplineData->SplineProgressOfPerfect, side, 0, *Placement());
  auto shape = [&](const Ref<RhythmGameSpriteElement>& sprite, float lanes) {
    sprite->Initialise(trackSplineData->PixelsPerUnit());
    sprite->Create(lanes * lane, sprite->GetHeightForWidth(lanes * lane));
  };
  shape(slot, 1);
  shape(glow, 1.6f);
  for (const Ref<RhythmGameSpriteElement>& ring : rings) shape(ring, 1.3f);
  SetShown(false);
  if (!rhythmGameTweakables->IsTweakableVisualsEnabled(RhythmGameTweakables::Tweakable::VFX)) return rings.clear();
  if (flakesPrefab) {
    flakes = Instantiate(*flakesPrefab, Placement());
    flakes->Placement()->SetLocalScale({lane, lane, lane});
    flakes->Owner()->SetActive(false);  // otherwise it would start at once
  }
}

void HitBurst::SetShown(bool shown) {
  slot->SetShown(shown);
  glow->SetShown(shown);
  for (const Ref<RhythmGameSpriteElement>& ring : rings) ring->SetShown(shown);
}

void HitBurst::Show() {
  time = 0;
  SetShown(true);
  ShowAt(0);
  if (!flakes) return;
  flakes->Owner()->SetActive(true);
  flakes->Stop(/*withChildren=*/false, /*clear=*/true);
  flakes->Play(/*withChildren=*/false);
}

void HitBurst::Clear() {
  time = -1;
  SetShown(false);
  if (flakes) flakes->Stop(/*withChildren=*/false, /*clear=*/true);
}

void HitBurst::OnUpdate() {
  if (time < 0) return;
  time += FrameClock::Current().DeltaTime();
  if (time < duration) return ShowAt(time / duration);
  time = -1;
  SetShown(false);
}

void HitBurst::ShowAt(float share) {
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

void HitBursts::Clear() {
  for (const Ref<HitBurst>& burst : bursts) burst->Clear();
}

void HitBursts::Prepare() {
  while (static_cast<int>(bursts.size()) < trackSplineBeatmapData->NumLanes) {
    bursts.push_back(Instantiate(*injector, burstPrefab, Placement()));
    bursts.back()->Owner()->SetActive(true);
    bursts.back()->SetupForLane(static_cast<int>(bursts.size()) - 1);
  }
}

}  // namespace lumaro
