#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

// What an event's tile leaves behind when it has paid: its outline rises from the track and fades. It returns to its
// pool by itself.
class PooledTileTappedVfxFeedback final : public Component {
 public:
  void Show(const Interaction& note);
  void OnUpdate() override;

 private:
  Inject<TrackSplineData> trackSplineData;
  Ref<RhythmGameSpriteElement> sprite;  // below this object
  float fixedHeight = 1.6f;             // world units: for holds, which are as long as they last
  float duration = 0.45f;               // seconds

  Vec2 size;  // of the sprite
  float time = 0;

 public:
  using Authored = Fields<Component, &PooledTileTappedVfxFeedback::sprite, &PooledTileTappedVfxFeedback::fixedHeight,
                          &PooledTileTappedVfxFeedback::duration>;
};

}  // namespace lumaro
