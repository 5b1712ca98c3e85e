/*
 * Gives the flames and embers their materials, and builds the flame strip on one side whenever a
 * new track arrives.
 */
#include "game/rhythmgame/surroundings/TrackFlameMesh.h"

#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

void TrackFlameMesh::OnInjected() {
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
}

void TrackFlameMesh::Initialise() {
  // The embers stay hidden until the first track has given the flames a place.
  if (embersGO) embersGO->SetActive(false);
  auto paint = [&](Renderer* renderer, RhythmGameMaterialType type) {
    if (renderer) renderer->SetSharedMaterial(rhythmGameMaterialProvider->GetMaterial(type));
  };
  paint(meshRenderer.get(), RhythmGameMaterialType::GuitarFlames);
  paint(embersMeshRenderer.get(), RhythmGameMaterialType::GuitarEmbers);
  paint(embersParticleSystemRenderer.get(), RhythmGameMaterialType::GuitarEmbers);
}

void TrackFlameMesh::RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance*) {
  if (!track || !lanes) return;
  const float width = track->FullTrackWidth();
  band.Begin();
  // Only the sign of direction matters. With a track width of 6 and a size of 1, the strip reaches
  // from 3 to 9 along the whole track.
  band.Add(*track, direction < 0 ? -1.0f : 1.0f, width / 2, width * (0.5f + sizeFractionOfTrackWidth), 0);
  band.Show(meshFilter.get());
  if (embersGO) embersGO->SetActive(true);
}

}  // namespace lumaro
