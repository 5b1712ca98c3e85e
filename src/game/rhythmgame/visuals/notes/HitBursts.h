#pragma once
#include "core/injection/DiInjector.h"
#include "engine/render/ParticleSystem.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

// The effect after a hit. The lane's part of the perfect zone glows, rings grow, and paper flakes fly up. If the player
// has chosen fewer effects, only the glow is left.
class HitBurst final : public Component {
 public:
  void SetupForLane(int laneIndex);  // called once after the injection
  void Show();
  void Clear();  // also removes the flakes at once
  void OnUpdate() override;

 private:
  void ShowAt(float share);
  void SetShown(bool shown);

  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  Ref<RhythmGameSpriteElement> slot, glow;
  std::vector<Ref<RhythmGameSpriteElement>> rings;
  Ref<ParticleSystem> flakesPrefab;  // for lanes with a width of 1
  float duration = 0.35f;            // seconds

  Ref<ParticleSystem> flakes;
  float time = -1;  // seconds since the hit; negative: only flakes are visible

 public:
  using Authored = Fields<Component, &HitBurst::slot, &HitBurst::glow, &HitBurst::rings, &HitBurst::flakesPrefab,
                          &HitBurst::duration>;
};

// Has one HitBurst for each lane, because the effect lasts longer than the note.
class HitBursts final : public Component {
 public:
  void Prepare();  // called when the track exists
  void Show(int laneIndex) { bursts.at(laneIndex)->Show(); }
  void Clear();

 private:
  Inject<DiInjector> injector;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Ref<HitBurst> burstPrefab;
  std::vector<Ref<HitBurst>> bursts;

 public:
  using Authored = Fields<Component, &HitBursts::burstPrefab>;
};

}  // namespace lumaro
