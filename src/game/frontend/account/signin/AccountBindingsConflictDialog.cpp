#include "game/frontend/account/signin/AccountBindingsConflictDialog.h"

#include "game/frontend/profile/looks/ProfileElement.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"

namespace lumaro {

void AccountBindingsConflictDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  for (const Ref<UIButton>& button : closeButtons) button->AddListener({this, [this] { Choose(/*switches=*/false); }});
  switchAccountButton->AddListener({this, [this] { Choose(/*switches=*/true); }});
}

void AccountBindingsConflictDialog::Populate(const std::string& otherClide, Choice onComplete) {
  complete = std::move(onComplete);
  currentAccountFieldProvider->Setup(&socialPlayers->User());
  currentAccountLabel->SetLoc(SwayLang::GetTranslator("account-conflict-here").Bind("id", socialPlayers->User().Clide));
  foundAccountLabel->SetLoc(SwayLang::GetTranslator("account-conflict-there").Bind("id", otherClide));
  SocialPlayer& other = socialPlayers->GetOrCreatePlayer(otherClide);
  foundAccountFieldProvider->Setup(&other);
  if (!other.HasLoaded()) loadPlayer->Dispatch({&other});
}

void AccountBindingsConflictDialog::Choose(std::optional<bool> switches) {
  if (!CanClose()) return;
  const Choice answer = std::exchange(complete, {});
  if (!answer) return;
  Close();
  answer(switches);
}

BackKey AccountBindingsConflictDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  Choose(std::nullopt);
  return BackKey::Done;
}

}  // namespace lumaro
