#include "game/rhythmgame/hud/PooledTileTappedVfxFeedback.h"

#include "engine/tween/Ease.h"
#include "game/app/pooling/GameObjectPool.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

static constexpr float kRise = 0.6f, kGrowth = 0.25f;  // in widths of the note

void PooledTileTappedVfxFeedback::Show(const Interaction& note) {
  if (size.x == 0) {  // the mesh is created once and reused with the object
    sprite->Initialise(trackSplineData->PixelsPerUnit());
    sprite->Create(1, 1);
  }
  const bool isHeld = note.Info().EndExecuteTime > note.Info().StartExecuteTime;
  size = {note.VisualWidth(), isHeld ? fixedHeight : note.VisualHeight()};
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
