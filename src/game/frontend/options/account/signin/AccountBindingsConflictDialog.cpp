/*
 * Shows this device's account beside another one and tells the caller which of them the player
 * takes. Populate stores the callback, fills in both accounts and assumes that the other one is
 * lost unless it is chosen; TellThatOtherAccountIsOlder takes that assumption back. A tap that
 * gives up an account goes through AskOnceMore first, and the others go straight to Choose. Choose
 * closes the dialog and answers at most once for each Populate.
 */
#include "game/frontend/options/account/signin/AccountBindingsConflictDialog.h"

#include "game/frontend/options/account/signin/ProviderNames.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void AccountBindingsConflictDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  // The flag is read at the tap and not here, so a later call of TellThatOtherAccountIsOlder still
  // counts.
  for (const Ref<UIButton>& button : closeButtons)
    button->AddListener({this, [this] { keepingGivesUpOther ? AskOnceMore(/*switches=*/false) : Choose(false); }});
  switchAccountButton->AddListener({this, [this] { AskOnceMore(/*switches=*/true); }});
  laterButton->AddListener({this, [this] { Choose(std::nullopt); }});
}

void AccountBindingsConflictDialog::Populate(const std::string& otherClide, Choice onComplete) {
  complete = std::move(onComplete);
  currentAccountFieldProvider->Setup(&socialPlayers->User());
  currentAccountLabel->SetLoc(SwayLang::GetTranslator("account-conflict-here").Bind("id", socialPlayers->User().Clide));
  foundAccountLabel->SetLoc(SwayLang::GetTranslator("account-conflict-there").Bind("id", otherClide));
  // When the dialog is filled again, the previous player must lose its listener before `found` is
  // replaced, or its changes would still call ShowNames.
  if (found) found->Changed.Remove(this, &AccountBindingsConflictDialog::ShowNames);
  found = &socialPlayers->GetOrCreatePlayer(otherClide);
  found->Changed.Add(this, &AccountBindingsConflictDialog::ShowNames);
  foundAccountFieldProvider->Setup(found.get());
  // The player may have been created just now with little more than an id. ShowNames runs at once
  // with what is known, and again when the loaded profile changes the player.
  if (!found->HasLoaded()) loadPlayer->Dispatch({found.get()});
  keepingGivesUpOther = true;
  keepCosts->SetLoc(SwayLang::GetTranslator("account-conflict-keep-costs"));
  ShowNames();
}

// Reads `found`, and Populate would set the flag and both texts back, so it has to run after
// Populate.
void AccountBindingsConflictDialog::TellThatOtherAccountIsOlder() {
  keepingGivesUpOther = false;
  keepCosts->SetLoc(SwayLang::GetTranslator("account-older-stays"));
  foundAccountLabel->SetLoc(SwayLang::GetTranslator("account-older-there").Bind("id", found->Clide));
}

void AccountBindingsConflictDialog::ShowNames(SocialPlayer*) {
  const std::string current = AccountNameOf(socialPlayers->User());
  for (const Ref<UIButton>& button : closeButtons)
    button->GetComponent<Face>()->SetText(
        SwayLang::GetTranslator("account-conflict-keep").Bind("name", current).ToString());
  switchAccountButton->GetComponent<Face>()->SetText(
      SwayLang::GetTranslator("account-conflict-switch").Bind("name", AccountNameOf(*found)).ToString());
}

// The question names the account that is given up, and button B the one that is kept. With
// `switches` true, the title names this device's account and the button the other one.
void AccountBindingsConflictDialog::AskOnceMore(bool switches) {
  if (!CanClose()) return;
  const SocialPlayer& kept = switches ? *found : socialPlayers->User();
  const SocialPlayer& givenUp = switches ? socialPlayers->User() : *found;
  ShowPopupWithButtonsEvent question;
  question.Title = SwayLang::GetTranslator("account-conflict-sure").Bind("name", AccountNameOf(givenUp)).ToString();
  question.Description = Lang::Tran(switches ? "account-conflict-sure-switch" : "account-conflict-sure-keep");
  // A purchase that is paid, but not given yet, belongs to the account that has bought it.
  if (switches && paymentSystem->HasUnfinishedPurchase())
    question.Description += " " + Lang::Tran("account-conflict-sure-unfinished");
  // The bright first button gives nothing up.
  question.ButtonA.Text = Lang::Tran("back");
  // The action runs once the question has closed, and Choose then checks CanClose again.
  question.ButtonB = {
      .Text = SwayLang::GetTranslator("account-conflict-keep").Bind("name", AccountNameOf(kept)).ToString(),
      .Action = {this, [this, switches] { Choose(switches); }},
      .ActionAfterClose = true};
  showPopup->Dispatch(question);
}

void AccountBindingsConflictDialog::Choose(std::optional<bool> switches) {
  if (!CanClose()) return;
  // Taking the callback out makes a second tap find it empty and return. The callback runs after
  // Close, so it can open another screen or fill this dialog again.
  const Choice answer = std::exchange(complete, {});
  if (!answer) return;
  Close();
  answer(switches);
}

// While the dialog cannot close, the key is held back; otherwise it counts as "later" and cancels.
BackKey AccountBindingsConflictDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  Choose(std::nullopt);
  return BackKey::Done;
}

}  // namespace lumaro
