#include "game/rhythmgame/hud/PooledTileTappedVfxFeedback.h"

#include "engine/tween/Ease.h"
#include "game/app/pooling/GameObjectPool.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

static constexpr float kStart = 0.5f;                 // the first size, as a share of the note's
static constexpr float kRise = 1.2f, kGrowth = 1.5f;  // in first widths

void PooledTileTappedVfxFeedback::Show(const Interaction& note) {
  if (size.x == 0) {  // the mesh is created once and reused with the object
    sprite->Initialise(trackSplineData->PixelsPerUnit());
    sprite->Create(1, 1);
  }
  const bool isHeld = note.Info().EndExecuteTime > note.Info().StartExecuteTime;
  size = {note.VisualWidth() * kStart, isHeld ? fixedHeight : note.VisualHeight() * kStart};
  time = 0;
  OnUpdate();
}

void PooledTileTappedVfxFeedback::OnUpdate() {
  time += FrameClock::Current().DeltaTime();
  if (time >= duration) return GameObjectPool::Release(Owner().get());
  const float spread = Evaluate(EaseKind::OutCubic, time, duration), scale = 1 + kGrowth * spread;
  sprite->Placement()->SetLocalPosition({0, size.x * kRise * spread, 0});
  sprite->Placement()->SetLocalScale({size.x * scale, 1, size.y * scale});
  sprite->SetAlpha(1 - Evaluate(EaseKind::InQuad, time, duration));
}

}  // namespace lumaro
