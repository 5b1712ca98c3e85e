#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/motion/chain/FlowChain.h"

namespace lumaro {

// Shows and hides a piece of UI. Its object is active from when it starts to come until it has gone.
class FlowTransition : public Component {
 public:
  enum class TransitionTypes { None, Fade, FlowMotion, FlowMotionYoyo, FlowChain };  // Yoyo: it leaves the way it came

  void SetActive(bool active);
  virtual void TransitionIn();
  virtual void TransitionOut();
  bool IsActive() const { return isActive; }  // shown, or about to be
  bool IsTransitionActive() const { return isTransitionActive; }

  AuthoredEvent transitionInComplete, transitionOutComplete;

  void OnCreated() override;
  void OnEnabled() override {
    if (transitionInOnEnable) TransitionIn();
  }

 protected:
  virtual void OnTransitionInComplete();
  virtual void OnTransitionOutComplete();

 private:
  bool LacksParts() const;
  void Begin(bool shown);
  void Fade(float from, float to, float seconds);
  void OnArrived() { isActive ? OnTransitionInComplete() : OnTransitionOutComplete(); }
  void StopWaiting();
  void SuspendInput(bool suspended);

  bool transitionInOnEnable = true, suspendInputDuringTransition = true, autoCreate = false;
  TransitionTypes transitionType = TransitionTypes::None;
  Ref<CanvasGroup> canvasGroup;
  float fadeInDuration = 0.5f, fadeOutDuration = 0.5f;  // seconds
  Ref<AnimSequencer> transitionIn, transitionOut;       // of FlowMotion
  Ref<AnimSequencer> transition;                        // of FlowMotionYoyo
  Ref<lumaro::FlowChain> chainIn, chainOut;             // of FlowChain

  bool isActive = false, isTransitionActive = false;
  bool isActivating = false;  // its object, in order to show it
  Tween fade;

 public:
  using Authored = Fields<
      Component, &FlowTransition::transitionInOnEnable, &FlowTransition::suspendInputDuringTransition,
      &FlowTransition::autoCreate, &FlowTransition::transitionType, &FlowTransition::canvasGroup,
      &FlowTransition::fadeInDuration, &FlowTransition::fadeOutDuration, &FlowTransition::transitionIn,
      &FlowTransition::transitionOut, &FlowTransition::transition, &FlowTransition::chainIn, &FlowTransition::chainOut,
      &FlowTransition::transitionInComplete, &FlowTransition::transitionOutComplete, &FlowTransition::SetActive>;
};

}  // namespace lumaro
