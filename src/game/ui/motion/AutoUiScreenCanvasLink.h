#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class AnimSequencer;
class UIScreen;

// Saves work on hidden screens, whose objects stay active. While the screen is hidden, it disables components that work
// in every frame, and pauses animations.
class AutoUiScreenCanvasLink final : public Component {
 public:
  static inline Static<bool> Debug_ForceDisableAll;  // true: no component is linked to its screen any more

  static void EnsureAttachedToTarget(Component& component);  // widgets call this when they are created or started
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
