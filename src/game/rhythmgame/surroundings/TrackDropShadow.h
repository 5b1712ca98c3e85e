/*
 * Declares a component that listens for new tracks and for tweakables. A new track replaces the
 * contents of the band, and the tweakables only switch the visual root, so the two can arrive in
 * either order.
 */
#pragma once
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/surroundings/TrackSideMesh.h"

namespace lumaro {

// The shadow of the nearer part of the track on the background.
class TrackDropShadow final
    : public Component,
      public IRhythmGameDataChangeListener,
      public IRhythmGameTweakablesChangeListener {
 public:
  void Initialise() {}
  void OnInjected() override;
  void RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmap) override;
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;

 private:
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  Inject<RhythmGameTweakables> rhythmGameTweakables;

  Ref<SceneObject> visualRoot;
  Ref<MeshHolder> meshFilter;
  // Measured outwards from the edge of the track.
  float shadowHeight = 0.5f;             // world units
  // Counted from the player: 1 is the whole track.
  float trackCoveragePercentage = 0.6f;  // a fraction
  // Holds both sides in one mesh, which later songs reuse.
  TrackSideMesh band{"TrackDropShadow"};

 public:
  using Authored = Fields<Component, &TrackDropShadow::visualRoot, &TrackDropShadow::meshFilter,
                          &TrackDropShadow::shadowHeight, &TrackDropShadow::trackCoveragePercentage>;
};

}  // namespace lumaro
