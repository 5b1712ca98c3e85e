#pragma once
#include "engine/render/ParticleSystem.h"
#include "game/rhythmgame/Names.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"
#include "game/rhythmgame/visuals/notes/InteractionVisualExtra.h"

namespace lumaro {

// What a hit leaves behind on the perfect line: the slot fills with light, rings widen, and flakes of paper fly up.
class HitBurst final : public InteractionVisualExtra {
 public:
  void Initialise() override;
  void DoHitAnimation() override;
  void DoSoftFailAnimation() override { Initialise(); }
  void HighlightMissed() override { Initialise(); }
  void SetTransformScale(float laneWidth) override;
  void RefreshImmediately() override {}
  void SetInteractionEffectsProcessingEnabled(bool) override {}  // it answers the player, so it always plays
  void SetInteractionEffectsVisible(bool) override {}
  void OnUpdate() override;

 private:
  void Show(float share);

  Inject<TrackSplineData> trackSplineData;
  Ref<RhythmGameSpriteElement> slot, glow;
  std::vector<Ref<RhythmGameSpriteElement>> rings;
  Ref<ParticleSystem> flakes;
  float duration = 0.3f;  // seconds
  float time = -1;        // since the hit; negative: nothing to see

 public:
  using Authored = Fields<InteractionVisualExtra, &HitBurst::slot, &HitBurst::glow, &HitBurst::rings, &HitBurst::flakes, &HitBurst::duration>;
};

}  // namespace lumaro
