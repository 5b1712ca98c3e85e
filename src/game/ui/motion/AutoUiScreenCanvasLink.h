#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class AnimSequencer;

// Saves work on hidden screens. A screen is hidden by disabling its canvas, and its objects stay active. So while a
// canvas around this component is disabled, it disables components that work in every frame, and pauses animations.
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
  void Resume();
  void Pause();

  Ref<Component> autoTarget, target;
  std::vector<Ref<Canvas>> canvases;  // the nearest first
  Ref<AnimSequencer> flowMotion;
  bool isHidden = false, pausedFlowMotion = false;

 public:
  using Authored = Fields<Component, &AutoUiScreenCanvasLink::autoTarget>;
};

}  // namespace lumaro
