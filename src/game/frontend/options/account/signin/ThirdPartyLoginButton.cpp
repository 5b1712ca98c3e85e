/*
 * Keeps the button of one provider in step with the login. Its state is worked out afresh from the
 * registrar when the button is injected and after each login change, so nothing is remembered in
 * between. A tap goes to the runner, which decides between signing in and out.
 */
#include "game/frontend/options/account/signin/ThirdPartyLoginButton.h"

#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/text/Lang.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/interface.h"

namespace lumaro {

void ThirdPartyLoginButton::OnInjected() {
  thirdPartyLoginChangedSignal->Add(this, &ThirdPartyLoginButton::OnLoginChanged);
  signInBtn->AddListener({this, [this] { runner->OnSignInBtnClicked(providerType); }});
  UpdateSignInBtn();
}

void ThirdPartyLoginButton::UpdateSignInBtn() {
  const ThirdPartyLoginAvailability availability = registrar->GetProviderAvailability(providerType);
  Logger::LogCh("Social", "UpdateSignInBtn", EnumName(providerType), EnumName(availability));
  const ThirdPartyLoginProviderType loggedIn = registrar->GetLoggedInProviderType();
  const bool isShown =
      availability == ThirdPartyLoginAvailability::Available &&
      (loggedIn == ThirdPartyLoginProviderType::None || loggedIn == providerType);
  Owner()->SetActive(isShown);
  // Looked up only for a visible button, since a missing row logs a warning. Without a row the
  // label keeps its text.
  const config::ThirdPartyLoginUiConfig* texts = isShown ? runner->GetProviderUiConfig(providerType) : nullptr;
  if (texts) signInTxt->SetText(Lang::Tran(loggedIn == providerType ? texts->signOutLoc() : texts->signInLoc()));
}

}  // namespace lumaro
