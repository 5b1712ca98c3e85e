#pragma once
#include "game/ui/screens/UIDialog.h"
#include "model/config/promos.h"

namespace lumaro {

class InterstitialActionRunner;
class StreamableImageUI;
class SwayText;
class UIButton;

// The dialog of a promo: title, description, artwork, a button that runs the promo's action, and "Later".
// It reports to its opener exactly once, however it is closed, and is destroyed when it has closed.
class PromoInterstitialDialog : public UIDialog {
 public:
  // `whenComplete` gets true when the home screen may go on with its next popup.
  virtual void Setup(const Ptr<config::PromoInterstitialTemplate>& promo, Callback<bool> whenComplete);

  void Close(Callback<> onClosed = {}) override;
  BackKey OnBackKey() override;  // does what "Later" does, unless the promo forces its action
  void OnInjected() override;

 protected:
  virtual void CallToAction();
  virtual void InterstitialActionComplete(int result);
  virtual void OnLaterPressed();
  virtual void OnCloseComplete();

  // For a derived dialog that reports by itself: closing reports nothing afterwards.
  Callback<bool> TakeCompletion() { return std::exchange(onComplete, {}); }
  void CloseAndReport(bool shouldClose);  // reports at once, as the promo's `breakPopupsFlow` says

  Ptr<config::PromoInterstitialTemplate> promoInterstitial;  // none until Setup

 private:
  Inject<InterstitialActionRunner> interstitialActionRunner;

  // Each of these may be missing.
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
