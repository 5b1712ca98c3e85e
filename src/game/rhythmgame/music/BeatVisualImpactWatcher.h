#pragma once
#include "core/callbacks/Listeners.h"
#include "game/rhythmgame/SongClasses.h"
#include "model/config/beatmaps.h"

namespace lumaro {

class VantorFeatureScaling;

class IBeatmapVisualImpactListener {
 public:
  virtual void VisualImpactOccurred(config::BeatmapVisualImpactBeatTemplate& impact) = 0;

 protected:
  ~IBeatmapVisualImpactListener() = default;
};

// Informs its listeners about the visual highlights of a song when their beat is reached. It does nothing on devices
// that are too slow to show them.
class BeatVisualImpactWatcher final : public Object {
 public:
  void Setup(const Ref<BeatmapInstance>& beatmap);
  void Reset() { nextVisualImpactIndex = 0; }
  void Update(float beatIndex);
  void SkipTo(float beatIndex);  // skips all highlights before this beat
  void AddListener(IBeatmapVisualImpactListener* listener) { listeners.Add(listener); }
  void RemoveListener(IBeatmapVisualImpactListener* listener) { listeners.Remove(listener); }

 private:
  Inject<VantorFeatureScaling> featureScaling;
  Ref<BeatmapInstance> beatmapInstance;
  Listeners<IBeatmapVisualImpactListener> listeners;
  int nextVisualImpactIndex = 0;
};

}  // namespace lumaro
