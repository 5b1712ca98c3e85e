#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

// The effect of a tile that has given points for an event. Its outline rises from the track, grows beyond the tile and
// fades out. Then the object returns to its pool.
class PooledTileTappedVfxFeedback final : public Component {
 public:
  void Show(const Interaction& note);
  void OnUpdate() override;

 private:
  Inject<TrackSplineData> trackSplineData;
  Ref<RhythmGameSpriteElement> sprite;  // a child of this object
  float fixedHeight = 0.8f;             // in world units; used for holds, whose own height depends on their duration
  float duration = 0.45f;               // seconds

  Vec2 size;  // the first size of the sprite
  float time = 0;

 public:
  using Authored = Fields<Component, &PooledTileTappedVfxFeedback::sprite, &PooledTileTappedVfxFeedback::fixedHeight,
                          &PooledTileTappedVfxFeedback::duration>;
};

}  // namespace lumaro
