/*
 * Keeps copies of an effect in two lists, waiting and playing. TriggerActions moves the copy that
 * has waited longest to the playing list and fires it; its OnComplete call brings it back.
 */
#include "game/rhythmgame/surroundings/visualizer/VisualizerActionPool.h"

#include "game/rhythmgame/surroundings/visualizer/VisualizerIntensityMonitor.h"

namespace lumaro {

void VisualizerActionPool::OnCreated() {
  // A negative count would turn into a huge size without the lower limit of 0.
  activeObjects.reserve(static_cast<std::size_t>(std::max(numObjectsInPool, 0)));
  for (int i = 0; i < numObjectsInPool; ++i) MakeCopy();
}

void VisualizerActionPool::OnDestroyed() {
  for (const Ref<VisualizerAction>& action : pooledObjects)
    if (action) Destroy(action->Owner());
  pooledObjects.clear();
}

void VisualizerActionPool::MakeCopy() {
  if (!actionToPool) return;
  // The template is switched off before it is copied. It stays in the scene as the model for the
  // placement of returning copies.
  actionToPool->Owner()->SetActive(false);
  auto* copy = engine::Instantiate(*actionToPool, actionToPool->Placement()->Parent(), /*keepWorldPlacement=*/false);
  copy->AddListener(this);
  copy->Owner()->SetActive(false);
  pooledObjects.push_back(copy);
}

void VisualizerActionPool::TriggerActions() {
  if (pooledObjects.empty()) MakeCopy();
  // Still empty if there is no template to copy.
  if (pooledObjects.empty()) return;
  Ref<VisualizerAction> action = pooledObjects.front();
  pooledObjects.erase(pooledObjects.begin());
  // Listed before Fire, because OnComplete ignores an action that is not in this list.
  activeObjects.push_back(action);
  action->Placement()->SetParent(activeParent, /*keepWorldPlacement=*/true);
  action->Owner()->SetActive(true);
  action->Fire();
  if (intensityMonitor) intensityMonitor->StartMonitoring(*action);
}

void VisualizerActionPool::OnComplete(VisualizerAction& action) {
  if (std::erase(activeObjects, &action) == 0) return;  // it has ended before
  pooledObjects.push_back(&action);
  if (intensityMonitor) intensityMonitor->StopMonitoring(action);
  action.Owner()->SetActive(false);
  // Playing under another parent changed the local placement, so it is taken from the template
  // again.
  const Transform& original = *actionToPool->Placement();
  Transform& place = *action.Placement();
  place.SetParent(original.Parent(), /*keepWorldPlacement=*/false);
  place.SetLocalPosition(original.LocalPosition());
  place.SetLocalRotation(original.LocalRotation());
  place.SetLocalScale(original.LocalScale());
}

void VisualizerActionPool::SetColors(Color newBaseColor, Color newDarkColor) {
  if (actionToPool) actionToPool->SetColors(newBaseColor, newDarkColor);
  for (const auto* all : {&pooledObjects, &activeObjects})
    for (const Ref<VisualizerAction>& action : *all) action->SetColors(newBaseColor, newDarkColor);
}

}  // namespace lumaro
