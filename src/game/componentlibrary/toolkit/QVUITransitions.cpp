/*
 * Hands out locks on one shared screen cover, which it creates on demand from a registered
 * template or as a default fade.
 */
#include "game/componentlibrary/toolkit/QVUITransitions.h"

#include "core/time/FrameClock.h"
#include "game/componentlibrary/toolkit/QVRootUI.h"

namespace lumaro {

Ref<QVUITransitionLock> QVUITransitions::Show(const std::string& name) {
  // A transition that is fading out can't be held any longer, so a new one replaces it as the
  // current one.
  if (!Transitioning()) {
    QVRootUI& root = *GetComponent<QVRootUI>();
    const Ref<QVUITransition>* prefab = typeToPrefabMap.Find(name);
    if (prefab && *prefab) current = root.AddPrefabToLayer(*prefab, root.TransitionLayer());
    else
      current = SceneObject::Create("DefaultTransition", root.TransitionLayer())->AddComponent<QVUIDefaultTransition>();
    current->Setup(root);
  }
  return current->Lock();
}

void QVUITransitions::ReleaseAllLocks() {
  if (current) current->ReleaseAllLocks();
}

void QVUITransitions::SetText(const std::string& text, int layer) {
  if (current) current->SetText(text, layer);
}

void QVUITransitions::SetProgress(float share) {
  if (current) current->SetProgress(share);
}

void QVUITransitions::AddFakeProgress() {
  // Adds 0.25 per second up to 0.75, then the remaining share per second: at 0.9 the rate is 0.1.
  SetProgress(Progress() + FrameClock::Current().DeltaTime() * std::min(1 - Progress(), 0.25f));
}

void QVUITransitions::FastForward() {
  if (current) current->FastForward();
}

}  // namespace lumaro
