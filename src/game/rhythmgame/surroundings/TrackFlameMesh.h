/*
 * Declares a component that owns the strip of flames for one side and the renderers of its embers.
 * It builds its mesh from the track by itself, while its owner calls Initialise and moves its
 * placement.
 */
#pragma once
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/surroundings/TrackSideMesh.h"

namespace lumaro {

class RhythmGameMaterialProvider;

// The flames on one side of the track.
class TrackFlameMesh final : public Component, public IRhythmGameDataChangeListener {
 public:
  // Needs the injected material provider, so it must run after injection.
  void Initialise();
  void OnInjected() override;
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;

 private:
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<RhythmGameMaterialProvider> rhythmGameMaterialProvider;

  Ref<MeshHolder> meshFilter;
  Ref<MeshRenderer> meshRenderer, embersMeshRenderer;
  Ref<ParticleSystem> embersParticleSystemRenderer;
  Ref<SceneObject> embersGO;
  // Zero and positive values mean the right side.
  float direction = 1;                 // -1: on the left
  // As a fraction of the track's width, so 1 makes the flames as wide as the track.
  float sizeFractionOfTrackWidth = 1;  // the width of the flames
  TrackSideMesh band{"TrackFlameMesh"};

 public:
  using Authored =
      Fields<Component, &TrackFlameMesh::meshFilter, &TrackFlameMesh::meshRenderer, &TrackFlameMesh::direction,
             &TrackFlameMesh::sizeFractionOfTrackWidth, &TrackFlameMesh::embersMeshRenderer,
             &TrackFlameMesh::embersParticleSystemRenderer, &TrackFlameMesh::embersGO>;
};

}  // namespace lumaro
