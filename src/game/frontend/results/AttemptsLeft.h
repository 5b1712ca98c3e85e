#pragma once
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

// One of the attempts that a song allows: full until it is used.
class RhythmGameContinueScreen_AttemptLeftElement final : public Component {
 public:
  void Set(bool isOn);
  void PlayAnimation() {
    if (attemptUsedAnimation) attemptUsedAnimation->PlayFromStart();
  }

 private:
  Ref<FlowMotion> attemptUsedAnimation;
  Ref<SceneObject> AttemptCounterFull, AttemptCounterEmpty;

 public:
  using Authored =
      Fields<Component, &RhythmGameContinueScreen_AttemptLeftElement::attemptUsedAnimation,
             &RhythmGameContinueScreen_AttemptLeftElement::AttemptCounterFull,
             &RhythmGameContinueScreen_AttemptLeftElement::AttemptCounterEmpty>;
};

// All of them. The one that was just used is still shown as full: its animation empties it.
class RhythmGameContinueScreen_AttemptsLeftElement final : public Component {
 public:
  void Set(int left, int total);
  void PlayAnimationForCurrentAttempt(int left);
  void OnCreated() override {
    if (attemptPrefab) attemptPrefab->Owner()->SetActive(false);
  }

 private:
  Ref<RhythmGameContinueScreen_AttemptLeftElement> attemptPrefab;
  std::vector<Ref<RhythmGameContinueScreen_AttemptLeftElement>> attempts;

 public:
  using Authored = Fields<Component, &RhythmGameContinueScreen_AttemptsLeftElement::attemptPrefab>;
};

}  // namespace lumaro
