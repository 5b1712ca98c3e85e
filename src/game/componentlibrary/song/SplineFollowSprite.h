#pragma once
#include "engine/render/SpriteRenderer.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

// An upright picture at the position of a note on the track. The track covers it, unless its material is drawn later:
// add a RenderQueueSetter.
class SplineFollowSprite final : public Component {
 public:
  void UpdateMesh(const Interaction& interaction, double songTime);
  void SetSprite(const Ref<engine::Sprite>& sprite) { spriteRenderer->SetPicture(sprite); }

 private:
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;

  Ref<SpriteRenderer> spriteRenderer;
  Vec2 size{1, 1};                                               // in lane widths
  Vec2 spriteAnchor{0.5f, 0.5f}, interactionAnchor{0.5f, 0.5f};  // 0 to 1; y goes from the start of the note to its end
  Vec2 absoluteOffset;

 public:
  using Authored =
      Fields<Component, &SplineFollowSprite::spriteRenderer, &SplineFollowSprite::size,
             &SplineFollowSprite::spriteAnchor, &SplineFollowSprite::interactionAnchor,
             &SplineFollowSprite::absoluteOffset>;
};

}  // namespace lumaro
