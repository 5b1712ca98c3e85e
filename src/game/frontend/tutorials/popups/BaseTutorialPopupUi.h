#pragma once
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/UIScreen.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class FtueBubbleTexts;
class SwayText;
class UIButton;

// Base class of popups with a short tutorial text. They are shown once and then destroyed. Input is locked until
// shortly after the popup has appeared. So the tap that opened it does not close it.
class BaseTutorialPopupUi : public UIScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  virtual void Setup(const Ptr<config::ShowTutorialPopupAction>& action);
  void Close(Callback<> onComplete = {}) override;
  bool ShouldLockInteractionDuringTransition() const override { return false; }
  void OnInjected() override;

 protected:
  virtual void CloseBtnClicked() { Close(); }
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

  Ref<UIButton> closeBtn;

 private:
  Inject<FtueBubbleTexts> bubbleTexts;
  Ref<SwayText> text;
  Ref<FlowMotion> fadeInAni, fadeOutAni;

 public:
  using Self = BaseTutorialPopupUi;
  using Authored = Fields<UIScreen, &Self::text, &Self::closeBtn, &Self::fadeInAni, &Self::fadeOutAni>;
};

}  // namespace lumaro
