#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/motion/chain/FlowChain.h"

namespace lumaro {

// Shows and hides its object with a transition. The object is active from the start of the first to the end of the
// second.
class FlowTransition : public Component {
 public:
  // FlowMotionYoyo: plays the same animation backwards to hide the object.
  enum class TransitionTypes { None, Fade, FlowMotion, FlowMotionYoyo, FlowChain };

  void SetActive(bool active);
  virtual void TransitionIn();
  virtual void TransitionOut();
  bool IsActive() const { return isActive; }  // true from the start of TransitionIn to the start of TransitionOut
  bool IsTransitionActive() const { return isTransitionActive; }

  AuthoredEvent transitionInComplete, transitionOutComplete;

  void OnAuthored() override {
    if (!canvasGroup) canvasGroup = GetComponent<CanvasGroup>();
  }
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
  Ref<CanvasGroup> canvasGroup;                         // if a template leaves it out, the one of the same object
  float fadeInDuration = 0.5f, fadeOutDuration = 0.5f;  // seconds
  Ref<AnimSequencer> transitionIn, transitionOut;       // for FlowMotion
  Ref<AnimSequencer> transition;                        // for FlowMotionYoyo
  Ref<lumaro::FlowChain> chainIn, chainOut;             // for FlowChain

  bool isActive = false, isTransitionActive = false;
  bool isActivating = false;  // true while it activates its own object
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
