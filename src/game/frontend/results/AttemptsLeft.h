#pragma once
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

// One of the attempts that the player has for a song. It is drawn full until it has been used.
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

// Shows all attempts for a song. The attempt that was just used is first drawn full, and its animation then empties it.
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
