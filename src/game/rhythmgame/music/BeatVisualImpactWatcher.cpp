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
    for (std::size_t i = 0; i < listeners.size(); ++i)
      if (Ref<IBeatmapVisualImpactListener> listener = listeners[i]) listener->VisualImpactOccurred(*next);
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

void BeatVisualImpactWatcher::AddListener(IBeatmapVisualImpactListener* listener) {
  if (listener) listeners.push_back(listener);
}

void BeatVisualImpactWatcher::RemoveListener(IBeatmapVisualImpactListener* listener) {
  auto found = std::find(listeners.begin(), listeners.end(), listener);
  if (listener && found != listeners.end()) listeners.erase(found);
}

}  // namespace lumaro
