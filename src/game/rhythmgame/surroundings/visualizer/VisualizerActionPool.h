#pragma once
#include "game/rhythmgame/surroundings/visualizer/VisualizerAction.h"

namespace lumaro {

class VisualizerIntensityMonitor;

// Starts an effect whenever it is asked to.
class VisualizerActionTrigger : public Component {
 public:
  Color baseColor, darkColor;
  virtual void SetColors(Color newBaseColor, Color newDarkColor) {}
  virtual void TriggerActions() {}
  using Authored = Fields<Component, &VisualizerActionTrigger::baseColor, &VisualizerActionTrigger::darkColor>;
};

// Plays copies of one effect, made before the song. More are made when all of them are playing.
class VisualizerActionPool final : public VisualizerActionTrigger, public iVisualizerListener {
 public:
  void SetColors(Color newBaseColor, Color newDarkColor) override;
  void TriggerActions() override;
  void OnComplete(VisualizerAction& action) override;
  void OnCreated() override;
  void OnDestroyed() override;
  std::size_t PooledCount() const { return pooledObjects.size(); }

 private:
  void MakeCopy();

  Inject<VisualizerIntensityMonitor> intensityMonitor{optional};  // only where beatmaps are written

  Ref<VisualizerAction> actionToPool;
  Ref<Transform> activeParent;
  int numObjectsInPool = 0;
  std::vector<Ref<VisualizerAction>> pooledObjects, activeObjects;

 public:
  using Authored = Fields<VisualizerActionTrigger, &VisualizerActionPool::actionToPool,
                          &VisualizerActionPool::activeParent, &VisualizerActionPool::numObjectsInPool>;
};

}  // namespace lumaro
