#include "game/componentlibrary/song/SplineFollowSprite.h"

#include "engine/render/Sprite.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionInfo.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

static float Clamped(float value) { return std::clamp(value, 0.0f, 1.0f); }

void SplineFollowSprite::UpdateMesh(const Interaction& interaction, double songTime) {
  const InteractionInfo& info = interaction.Info();
  const double along = Clamped(interactionAnchor.y),
               due = info.StartExecuteTime + (info.EndExecuteTime - info.StartExecuteTime) * along;
  const float progress =
      static_cast<float>((songTime - due) * interaction.SplineProgressPerSecond()) +
      trackSplineData->SplineProgressOfPerfect;
  const auto point = trackSplineData->Spline.GetPointAtProgress(progress).SplinePoint;
  const Vec3 place = trackSplineBeatmapData->GetInteractionPointOnLane(point, info.FirstLaneIndex());

  const float lane = trackSplineBeatmapData->LaneWidth;
  const Ref<engine::Sprite>& sprite = spriteRenderer->Picture();
  const float across = lane * (size.x * (Clamped(spriteAnchor.x) - 0.5f) + Clamped(interactionAnchor.x) - 0.5f),
              up = lane * size.y * (0.5f - Clamped(spriteAnchor.y));
  spriteRenderer->Placement()->SetPosition(place + Vec3{across + absoluteOffset.x, up + absoluteOffset.y, 0});
  const float scale = sprite && sprite->pixels.width > 0 ? sprite->pixelsPerUnit / sprite->pixels.width * lane : 0;
  spriteRenderer->Placement()->SetLocalScale({scale * size.x, scale * size.y, 1});
  spriteRenderer->tint.a = point.alpha;
}

}  // namespace lumaro
