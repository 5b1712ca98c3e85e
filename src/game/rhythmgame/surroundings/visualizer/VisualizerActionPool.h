#pragma once
#include "game/rhythmgame/surroundings/visualizer/VisualizerAction.h"

namespace lumaro {

class VisualizerIntensityMonitor;

// Starts an effect.
class VisualizerActionTrigger : public Component {
 public:
  Color baseColor, darkColor;
  virtual void SetColors(Color newBaseColor, Color newDarkColor) {}
  virtual void TriggerActions() {}
  using Authored = Fields<Component, &VisualizerActionTrigger::baseColor, &VisualizerActionTrigger::darkColor>;
};

// Plays copies of an effect. They are created before the song. If all of them are playing, it creates another one.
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

  Inject<VisualizerIntensityMonitor> intensityMonitor{optional};  // only bound for authors of beatmaps

  Ref<VisualizerAction> actionToPool;
  Ref<Transform> activeParent;
  int numObjectsInPool = 0;
  std::vector<Ref<VisualizerAction>> pooledObjects, activeObjects;

 public:
  using Authored = Fields<VisualizerActionTrigger, &VisualizerActionPool::actionToPool,
                          &VisualizerActionPool::activeParent, &VisualizerActionPool::numObjectsInPool>;
};

}  // namespace lumaro
