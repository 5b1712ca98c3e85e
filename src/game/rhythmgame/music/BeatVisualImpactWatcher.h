#pragma once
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

// Tells each big moment of a song as its beat passes. None is told on a device that is too weak to show them.
class BeatVisualImpactWatcher final : public Object {
 public:
  void Setup(const Ref<BeatmapInstance>& beatmap);
  void Reset() { nextVisualImpactIndex = 0; }
  void Update(float beatIndex);
  void SkipTo(float beatIndex);  // what lies before is not told
  void AddListener(IBeatmapVisualImpactListener* listener);
  void RemoveListener(IBeatmapVisualImpactListener* listener);

 private:
  Inject<VantorFeatureScaling> featureScaling;
  Ref<BeatmapInstance> beatmapInstance;
  std::vector<Ref<IBeatmapVisualImpactListener>> listeners;
  int nextVisualImpactIndex = 0;
};

}  // namespace lumaro
