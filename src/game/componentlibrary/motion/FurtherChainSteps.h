#pragma once
#include "engine/assets/Animation.h"
#include "game/ui/motion/chain/GroupSteps.h"
#include "game/ui/motion/chain/MotionChainStep.h"
#include "game/ui/motion/chain/ProxyChainStep.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class CurrencyTransactionStep;
}  // namespace lumaro::logic

// Chain steps that play a clip, wait for seconds or a button, call a function, or show the currency bar.
namespace lumaro {

class ICurrencyBar;
class InteractionLocker;
class UIButton;

class SequenceChain final : public FlowChain {  // the name that some templates use
 public:
  using Authored = Fields<FlowChain>;
};

class UIAnimChainStep final : public MotionChainStep {  // the name that some templates use
 public:
  using Authored = Fields<MotionChainStep>;
};

// Plays an animation clip.
class AnimationChainStep final : public BaseChainStep {
 public:
  void Create() override {
    if (anim) originalClip = anim->Clip();
  }
  void Prepare() override;
  void Reset() override;
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Skip(OptionalSkip skipSettings) override;

 private:
  Ref<Animation> anim;
  Ref<AnimationClip> clip, originalClip;
  float crossFadeDuration = 0;  // seconds; fades from the clip that was playing before

 public:
  using Authored = Fields<BaseChainStep, &AnimationChainStep::anim, &AnimationChainStep::clip,
                          &AnimationChainStep::crossFadeDuration>;
};

// A proxy that can be switched off. The chain then does nothing at this point.
class ToggleProxyChainStep final : public ProxyChainStep {
 public:
  bool IsOn() const { return ProxyStep() && ProxyStep() == StepToToggle; }
  void SetIsOn(bool on) { SetProxyStep(on ? StepToToggle : nullptr); }
  // Puts the objects into their start state; needed when the step is switched off, because its objects must stay
  // hidden.
  void PrepToStartCondition();

 private:
  Ref<BaseChainStep> StepToToggle;

 public:
  using Authored = Fields<ProxyChainStep, &ToggleProxyChainStep::StepToToggle>;
};

class ActionChainStep final : public GroupChainStep {
 public:
  Callback<> Action;
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  using Authored = Fields<GroupChainStep>;
};

class WaitForRandomSecondsChainStep final : public GroupChainStep {  // cannot be skipped
 public:
  float DelayMin = 0, DelayMax = 0;
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  using Authored =
      Fields<GroupChainStep, &WaitForRandomSecondsChainStep::DelayMin, &WaitForRandomSecondsChainStep::DelayMax>;
};

class WaitForSecondsChainStep final : public GroupChainStep {
 public:
  float Delay = 0;
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  // An immediate skip also counts before the step plays, and for all later plays.
  void SkipEvent() override;
  using Authored = Fields<GroupChainStep, &WaitForSecondsChainStep::Delay>;
};

// Waits until the player presses one of its buttons. It unlocks the input meanwhile.
class WaitOnButtonChainStep : public GroupChainStep {
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Reset() override;
  void OnPressed() { pressed = isActive; }  // also called for the back key
  void OnCreated() override;

 protected:
  Inject<InteractionLocker> interactionLocker{optional};

 private:
  std::vector<Ref<UIButton>> Buttons;
  bool pressed = false;

 public:
  using Authored = Fields<GroupChainStep, &WaitOnButtonChainStep::Buttons>;
};

class WaitOnUIButtonRedundantChainStep final : public WaitOnButtonChainStep {  // for an engine::Button
 public:
  void OnCreated() override {
    if (Button) Button->OnClick.Add(this, &WaitOnButtonChainStep::OnPressed);
  }

 private:
  Ref<engine::Button> Button;

 public:
  using Authored = Fields<WaitOnButtonChainStep, &WaitOnUIButtonRedundantChainStep::Button>;
};

class CurrencyBarChainStep : public GroupChainStep {
 protected:
  Task<bool> ShowBar();  // returns false if the bar was already visible or does not exist
  Inject<ICurrencyBar> currencyBar{optional};
};

class UpdateCurrencyChainStep final : public CurrencyBarChainStep {  // only shows the bar
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  std::uint32_t ToCurrencyStr = 0;  // the id of a currency

 private:
  Inject<config::GameConfig> gameConfig{optional};

 public:
  using Authored = Fields<GroupChainStep, &UpdateCurrencyChainStep::ToCurrencyStr>;
};

class FlyingElementsChainStep final : public CurrencyBarChainStep {  // animates granted currency into the bar
 public:
  void Setup(const Ref<logic::CurrencyTransactionStep>& granted) { currencyTransactionStep = granted; }
  Task<> Play(OptionalSkip skipSettings, float speed) override;

 private:
  Ref<logic::CurrencyTransactionStep> currencyTransactionStep;
  Ref<RectTransform> From;

 public:
  using Authored = Fields<GroupChainStep, &FlyingElementsChainStep::From>;
};

}  // namespace lumaro
