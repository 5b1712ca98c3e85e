#pragma once
#include "engine/render/SpriteRenderer.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

// A picture that stands upright at a note's place on the track.
class SplineFollowSprite final : public Component {
 public:
  void UpdateMesh(const Interaction& interaction, double songTime);
  void SetSprite(const Ref<engine::Sprite>& sprite) { spriteRenderer->SetPicture(sprite); }

 private:
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;

  Ref<SpriteRenderer> spriteRenderer;
  Vec2 size{1, 1};                                               // in widths of a lane
  Vec2 spriteAnchor{0.5f, 0.5f}, interactionAnchor{0.5f, 0.5f};  // 0 to 1; up is from a note's start to its end
  Vec2 absoluteOffset;

 public:
  using Authored =
      Fields<Component, &SplineFollowSprite::spriteRenderer, &SplineFollowSprite::size,
             &SplineFollowSprite::spriteAnchor, &SplineFollowSprite::interactionAnchor,
             &SplineFollowSprite::absoluteOffset>;
};

}  // namespace lumaro
