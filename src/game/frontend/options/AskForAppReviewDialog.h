#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class ContactCustomerSupport;
class FlowMultiToggle;
class SwayText;
class UIButton;
class VantorAppAnalytics;

// Asks whether the player enjoys the game. After "yes", the platform can ask for a review in the store. After "no", the
// player can write to customer support.
// States: "Question" (the dialog cannot be closed), "AnsweredYes" and "AnsweredNo".
class AskForAppReviewDialog final : public UIDialog {
 public:
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void OnYes();
  void OnNo();
  void OnClose();
  bool IsAsking() const;
  Task<> AskForReview();
  Task<bool> RequestAndLaunchReview();
  void Track(const char* funnelPage);

  Inject<ContactCustomerSupport> customerSupport;
  Inject<VantorAppAnalytics> appAnalytics;

  Ref<UIButton> noBtn, yesBtn, textTappable;
  Ref<SwayText> feedbackTxt;
  std::vector<Ref<UIButton>> closeBtns;
  Ref<FlowMultiToggle> state;

 public:
  using Self = AskForAppReviewDialog;
  using Authored = Fields<UIDialog, &Self::noBtn, &Self::yesBtn, &Self::textTappable, &Self::feedbackTxt,
                          &Self::closeBtns, &Self::state>;
};

}  // namespace lumaro
