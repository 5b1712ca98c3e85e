#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class AnimSequencer;
class UIScreen;

// A hidden screen keeps its objects active. This switches off what works in every frame there, and holds animations,
// until the screen is shown again.
class AutoUiScreenCanvasLink final : public Component {
 public:
  static inline Static<bool> Debug_ForceDisableAll;  // nothing is linked any more

  static void EnsureAttachedToTarget(Component& component);  // by widgets, when they are created or started
  static void EnsureAttachedToFlowMotion(AnimSequencer& sequence);
  void SetTarget(Component& component);
  void SetFlowMotion(AnimSequencer& sequence);
  const Ref<Component>& Target() const { return autoTarget; }

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void Attach();
  void FollowScreen();
  void OnScreenEnter(UIScreen*);
  void OnScreenClose(UIScreen*);

  Ref<Component> autoTarget, target;
  Ref<UIScreen> parent;
  Ref<AnimSequencer> flowMotion;
  bool pausedFlowMotion = false;

 public:
  using Authored = Fields<Component, &AutoUiScreenCanvasLink::autoTarget>;
};

}  // namespace lumaro
