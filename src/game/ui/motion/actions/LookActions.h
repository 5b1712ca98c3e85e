/*
 * Changes a step's target in three ways. The colour, fade and fill classes fill in the hooks of
 * UIAnimPropertyAction: FindTarget obtains a helper, Read and Write go through it, and MakeTween
 * lets it tween to the goal. The gradient class has its own Cache, Prepare and Perform, since its
 * tween follows a whole gradient instead of heading for one value. The visibility classes use no
 * tween, but a callback that switches the target at one moment. FindTarget or Cache must run
 * before a helper is used.
 */
#pragma once
#include "engine/render/Gradient.h"
#include "game/ui/motion/MaterialHelper.h"
#include "game/ui/motion/actions/UIAnimMotionAction.h"

// Actions that change the colour, transparency, fill amount or visibility of the step's target.
namespace lumaro {

class UIAnimColorAction : public UIAnimPropertyAction<core::Color> {
 public:
  UIAnimColorAction() : UIAnimPropertyAction(ColorTag) {}
  // Inside the class, Color means this member, so the type is written as core::Color.
  core::Color Color;
  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override;

 protected:
  virtual Ref<IColorHelper> MakeHelper() const { return PropertyHelperFactory::Instance->CreateColorHelper(*Target()); }

 private:
  bool CanRun() const override { return Target() && helper; }
  // The target is tested first because MakeHelper dereferences it. The assignment is part of the
  // condition, so the result is false if either is missing.
  bool FindTarget() override { return Target() && (helper = MakeHelper()); }
  core::Color Read() const override { return helper->Color(); }
  void Write(const core::Color& color) override { helper->SetColor(color); }
  core::Color Away() const override { return Color; }
  Tween MakeTween() override { return FromStart(helper->DOColor(goal, Step().Duration)); }
  Ref<IColorHelper> helper;

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimColorAction::Color>;
};

class UIAnimColorableAction final : public UIAnimColorAction {  // also supports iColorable components
  // Makes the helper directly instead of through the factory, so no plugin is asked.
  Ref<IColorHelper> MakeHelper() const override { return New<MaterialHelperExtended>(*Target()); }

 public:
  using Authored = Fields<UIAnimColorAction>;
};

class UIAnimFadeAction : public UIAnimPropertyAction<float> {
 public:
  UIAnimFadeAction() : UIAnimPropertyAction(AlphaTag) {}
  float Alpha = 0;
  ChangeModes FadeMode = ChangeModes::Absolute;
  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override;

 protected:
  virtual Ref<IAlphaHelper> MakeHelper() const { return PropertyHelperFactory::Instance->CreateAlphaHelper(*Target()); }

 private:
  bool CanRun() const override { return Target() && helper; }
  bool FindTarget() override { return Target() && (helper = MakeHelper()); }
  float Read() const override { return helper->Alpha(); }
  void Write(const float& alpha) override { helper->SetAlpha(alpha); }
  // Depends on FadeMode and Direction, while the colour and fill actions return their field
  // unchanged.
  float Away() const override;
  Tween MakeTween() override { return FromStart(helper->DOFade(goal, Step().Duration)); }
  Ref<IAlphaHelper> helper;

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimFadeAction::Alpha, &UIAnimFadeAction::FadeMode>;
};

class UIAnimFadeableAction final : public UIAnimFadeAction {  // also supports iColorable components
  Ref<IAlphaHelper> MakeHelper() const override { return New<MaterialHelperExtended>(*Target()); }

 public:
  using Authored = Fields<UIAnimFadeAction>;
};

class UIAnimFillAmountAction final : public UIAnimPropertyAction<float> {
 public:
  UIAnimFillAmountAction() : UIAnimPropertyAction(FillAmountTag) {}
  float fillAmount = 0;
  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override;

 private:
  bool CanRun() const override { return Target() && helper; }
  // The factory falls back to a MaterialHelper, so a target without an Image can get a helper too.
  // ValidateAction reports that case.
  bool FindTarget() override {
    return Target() && (helper = PropertyHelperFactory::Instance->CreateFillAmountHelper(*Target()));
  }
  float Read() const override { return helper->FillAmount(); }
  void Write(const float& amount) override { helper->SetFillAmount(amount); }
  float Away() const override { return fillAmount; }
  Tween MakeTween() override { return FromStart(helper->DOFillAmount(goal, Step().Duration)); }
  Ref<IFillAmountHelper> helper;

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimFillAmountAction::fillAmount>;
};

class UIAnimGradientAction final : public UIAnimAction {
 public:
  engine::Gradient Gradient;
  EaseSettings Ease{EaseKind::Linear, {}, 0};

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap& preparationMap) override;
  void Perform(float time, Sequence& sequence) override;
  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override;

 private:
  // Empty until Cache has found a target.
  Ref<IColorHelper> helper;

 public:
  using Authored = Fields<UIAnimAction, &UIAnimGradientAction::Gradient, &UIAnimGradientAction::Ease>;
};

// Shows or hides the target when the step starts. Until then, the target has the opposite state.
template <bool kShown>
class UIAnimVisibilityAction : public UIAnimAction {
 public:
  void Cache(ObjectActionMap& resetMap) override {
    if (!Target()) return;
    originalActive = Target()->ActiveSelf();
    Register(resetMap, ActiveTag, {this, [this] { SetTargetActive(originalActive); }});
  }
  // With a show step at 0 s and a hide step at 2 s on one target, the map keeps the action of the
  // show step, so the target starts hidden.
  void Prepare(ObjectActionMap& preparationMap) override {
    if (Target()) Register(preparationMap, ActiveTag, {this, [this] { SetTargetActive(!kShown); }});
  }
  // Inserts one callback, whatever the step's loop count. With time 1 and a delay of 0.5, it runs
  // at 1.5.
  void Perform(float time, Sequence& sequence) override {
    if (Target()) InsertCallback(time, sequence, {this, [this] { SetTargetActive(kShown); }}, CallbackKind::State);
  }

 private:
  void SetTargetActive(bool active) const {
    // The callbacks run later than the checks above, so the target is tested again.
    if (Target()) Target()->SetActive(active);
  }
  bool originalActive = false;
};
class UIAnimShowAction final : public UIAnimVisibilityAction<true> {};
class UIAnimHideAction final : public UIAnimVisibilityAction<false> {};

}  // namespace lumaro
