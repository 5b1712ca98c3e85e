#pragma once
#include "core/injection/DiInjector.h"
#include "engine/render/ParticleSystem.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

namespace lumaro {

// What a hit leaves behind in a slot of the perfect zone: it fills with light, rings widen, and flakes of paper fly up.
class HitBurst final : public Component {
 public:
  void SetupForLane(int laneIndex);  // once, after injection
  void Show();
  void Clear();  // at once, flakes and all
  void OnUpdate() override;

 private:
  void ShowAt(float share);
  void SetShown(bool shown);

  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Ref<RhythmGameSpriteElement> slot, glow;
  std::vector<Ref<RhythmGameSpriteElement>> rings;
  Ref<ParticleSystem> flakesPrefab;  // made for lanes of one unit
  float duration = 0.35f;            // seconds

  Ref<ParticleSystem> flakes;
  float time = -1;  // since the hit; negative: nothing to see but flakes

 public:
  using Authored = Fields<Component, &HitBurst::slot, &HitBurst::glow, &HitBurst::rings, &HitBurst::flakesPrefab,
                          &HitBurst::duration>;
};

// One for each lane: notes come and go, and the light stays a moment longer.
class HitBursts final : public Component {
 public:
  void Prepare();  // when the track is there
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
