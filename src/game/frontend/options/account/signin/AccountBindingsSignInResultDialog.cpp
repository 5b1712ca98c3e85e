/*
 * Tells the player how a sign-in ended and passes control on when the dialog is dismissed.
 * Populate fills in the general result, and one of the two Tell methods can then replace its text
 * with what a restart will bring. If an account is named, the dialog listens to that player until
 * Continue, because the name may load late. The buttons and the back key share Continue, so the
 * callback runs once whichever is used.
 */
#include "game/frontend/options/account/signin/AccountBindingsSignInResultDialog.h"

#include "game/frontend/options/account/signin/ProviderNames.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void AccountBindingsSignInResultDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  for (const Ref<UIButton>& button : continueButtons) button->AddListener({this, &Self::Continue});
}

void AccountBindingsSignInResultDialog::Populate(
    ThirdPartyLoginProviderType type, const config::ThirdPartyLoginUiConfig* uiConfig, bool wasSuccess,
    Callback<> continueCB) {
  continueCallback = std::move(continueCB);
  titleLbl->SetLocalisedText(
      wasSuccess ? Lang::Tran("settings-binding-success", "Success!") : Lang::Tran("settings-binding-failed", "Fail!"));
  LangParamTranslation& text =
      wasSuccess ? Lang::TranWithParams("settings-binding-success-provider", "Signed in with [provider]!")
                 : Lang::TranWithParams("settings-binding-fail-provider", "[provider] sign in failed!");
  // Kept in a field because the Tell methods put the same name into their own texts.
  providerName = ProviderNames::NameOf(type, uiConfig);
  subTextLbl->SetLoc(text.Bind("provider", providerName));
  successToggle->SetSign(wasSuccess ? Sign::Check : Sign::Close);
  ProviderNames::ShowIcon(providerImg, uiConfig);
}

void AccountBindingsSignInResultDialog::TellWhichAccountOpens(const std::string& clide) {
  // A second call must first stop listening to the earlier account, or that one could still
  // rewrite the text.
  if (account) account->Changed.Remove(this, &Self::ShowAccount);
  account = &socialPlayers->GetOrCreatePlayer(clide);
  account->Changed.Add(this, &Self::ShowAccount);
  if (!account->HasLoaded()) loadPlayer->Dispatch({account.get()});
  ShowAccount();
}

// Runs at once and again at each change of the player, so a name that loads later replaces the
// first one.
void AccountBindingsSignInResultDialog::ShowAccount(SocialPlayer*) {
  subTextLbl->SetLoc(
      SwayLang::GetTranslator("settings-binding-account")
          .Bind("provider", providerName)
          .Bind("name", AccountNameOf(*account)));
}

// Replaces the title and the text of Populate, but leaves the icons as they are.
void AccountBindingsSignInResultDialog::TellThatSignInMoves() {
  titleLbl->SetLocalisedText(Lang::Tran("sign-in-moves-title"));
  subTextLbl->SetLoc(SwayLang::GetTranslator("sign-in-moves").Bind("provider", providerName));
}

void AccountBindingsSignInResultDialog::Continue() {
  if (!CanClose()) return;
  // The listener goes before the dialog closes, so a profile that loads afterwards no longer
  // writes to it.
  if (account) std::exchange(account, nullptr)->Changed.Remove(this, &Self::ShowAccount);
  // The callback is moved out first and called after Close. It may therefore populate this dialog
  // again without its new callback being cleared.
  const Callback<> then = std::exchange(continueCallback, {});
  Close();
  if (then) then();
}

BackKey AccountBindingsSignInResultDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  Continue();
  return BackKey::Done;
}

}  // namespace lumaro
