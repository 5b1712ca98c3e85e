#pragma once
#include "game/ui/screens/UIDialog.h"
#include "model/config/promos.h"

namespace lumaro {

class InterstitialActionRunner;
class StreamableImageUI;
class SwayText;
class UIButton;

// The dialog of a promo: title, description, picture, a button that runs the promo's action, and a "Later" button. It
// reports to its caller exactly once, however it is closed. It is destroyed when it has closed.
class PromoInterstitialDialog : public UIDialog {
 public:
  // `whenComplete` receives true if the home screen may show its next popup.
  virtual void Setup(const Ptr<config::PromoInterstitialTemplate>& promo, Callback<bool> whenComplete);

  void Close(Callback<> onClosed = {}) override;
  BackKey OnBackKey() override;  // does the same as "Later", unless the player must use the promo's button
  void OnInjected() override;

 protected:
  virtual void CallToAction();
  virtual void InterstitialActionComplete(int result);
  virtual void OnLaterPressed();
  virtual void OnCloseComplete();

  // For derived dialogs that report by themselves: then closing does not report again.
  Callback<bool> TakeCompletion() { return std::exchange(onComplete, {}); }
  void CloseAndReport(bool shouldClose);  // reports at once; the value depends on the promo's `breakPopupsFlow`

  Ptr<config::PromoInterstitialTemplate> promoInterstitial;  // null until Setup

 private:
  Inject<InterstitialActionRunner> interstitialActionRunner;

  // Each can be null.
  Ref<SwayText> titleLabel, descriptionLabel, callToActionButtonText;
  Ref<UIButton> callToActionButton, laterButton;
  Ref<StreamableImageUI> image;

  Callback<bool> onComplete;

 public:
  using Self = PromoInterstitialDialog;
  using Authored = Fields<UIDialog, &Self::titleLabel, &Self::descriptionLabel, &Self::callToActionButtonText,
                          &Self::callToActionButton, &Self::laterButton, &Self::image>;
};

}  // namespace lumaro
