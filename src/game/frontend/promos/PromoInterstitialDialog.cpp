#include "game/frontend/promos/PromoInterstitialDialog.h"

#include "game/frontend/promos/InterstitialActionRunner.h"
#include "game/text/SwayText.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

static void ShowPromoText(const Ref<SwayText>& label, const Translation* text) {
  if (!label || !text) return;
  label->Owner()->SetActive(true);
  label->SetLoc(text);
}

void PromoInterstitialDialog::OnInjected() {
  UIDialog::OnInjected();
  if (laterButton) ActAtTap(*this, laterButton, {this, &Self::OnLaterPressed});
  if (callToActionButton) ActAtTap(*this, callToActionButton, {this, &Self::CallToAction});
}

void PromoInterstitialDialog::Setup(const Ptr<config::PromoInterstitialTemplate>& promo, Callback<bool> whenComplete) {
  onComplete = std::move(whenComplete);
  promoInterstitial = promo;
  ShowPromoText(titleLabel, promo->title());
  ShowPromoText(descriptionLabel, promo->description());
  ShowPromoText(callToActionButtonText, promo->callToActionText());
  if (image) {
    image->Owner()->SetActive(promo->artwork != nullptr);
    image->Load(promo->artwork);
  }
  if (laterButton) laterButton->Owner()->SetActive(!promo->forceCallToAction);
  SetDestroyOnTransitionOut(true);
}

void PromoInterstitialDialog::CallToAction() {
  config::InterstitialActionTemplate* action =
      promoInterstitial ? promoInterstitial->interstitalActionTemplate.get() : nullptr;
  interstitialActionRunner->RunAction(action, {this, &Self::InterstitialActionComplete});
}

void PromoInterstitialDialog::InterstitialActionComplete(int) {
  const bool staysOpen = promoInterstitial && promoInterstitial->dontCloseAfterCTA;
  if (staysOpen && laterButton) laterButton->Owner()->SetActive(true);
  CloseAndReport(/*shouldClose=*/!staysOpen);
}

void PromoInterstitialDialog::CloseAndReport(bool shouldClose) {
  const Callback<bool> report = TakeCompletion();
  if (shouldClose) Close();
  if (report) report(!promoInterstitial->breakPopupsFlow);
}

void PromoInterstitialDialog::OnLaterPressed() { Close(); }

BackKey PromoInterstitialDialog::OnBackKey() {
  // If the player must use the promo's button, the back key does nothing. Once the action has run, it closes the
  // dialog.
  const bool forcesAction = promoInterstitial && promoInterstitial->forceCallToAction && onComplete;
  if (!CanClose() || forcesAction) return BackKey::Stays;
  OnLaterPressed();
  return BackKey::Done;
}

void PromoInterstitialDialog::Close(Callback<> onClosed) {
  const auto finish = [this, onClosed] {
    if (onClosed) onClosed();
    OnCloseComplete();
  };
  UIDialog::Close({this, finish});
}

void PromoInterstitialDialog::OnCloseComplete() {
  if (const Callback<bool> report = TakeCompletion()) report(/*continueWithPopupFlow=*/true);
}

}  // namespace lumaro
