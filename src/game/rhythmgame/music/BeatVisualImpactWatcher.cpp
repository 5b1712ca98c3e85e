#include "game/rhythmgame/music/BeatVisualImpactWatcher.h"

#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"

namespace lumaro {

void BeatVisualImpactWatcher::Setup(const Ref<BeatmapInstance>& beatmap) {
  beatmapInstance = beatmap;
  Reset();
}

void BeatVisualImpactWatcher::Update(float beatIndex) {
  if (!featureScaling->WhizzbangsEnabled() || !beatmapInstance || !beatmapInstance->BeatmapTemplate()) return;
  while (nextVisualImpactIndex < std::ssize(beatmapInstance->VisualImpacts())) {
    Ptr<config::BeatmapVisualImpactBeatTemplate> next =
        beatmapInstance->VisualImpacts()[static_cast<std::size_t>(nextVisualImpactIndex)];
    if (beatIndex < next->BeatIndex) return;
    listeners.Tell([&](IBeatmapVisualImpactListener& listener) { listener.VisualImpactOccurred(*next); });
    ++nextVisualImpactIndex;
  }
}

void BeatVisualImpactWatcher::SkipTo(float beatIndex) {
  Reset();
  if (!beatmapInstance) return;
  for (const auto& impact : beatmapInstance->VisualImpacts()) {
    if (impact->BeatIndex > beatIndex) return;
    ++nextVisualImpactIndex;
  }
}

}  // namespace lumaro
