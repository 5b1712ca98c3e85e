#pragma once
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class Face;
class SocialPlayer;
class SocialPlayers;
class SwayFlowImage;
class SwayText;
class UIButton;
struct RequestSocialPlayerLoadEvent;

// Shows whether a sign-in succeeded, and which account it opens if that is another one. The button and the back key
// both call `continueCB`.
class AccountBindingsSignInResultDialog final : public UIAnimationScreen {
 public:
  void Populate(ThirdPartyLoginProviderType type, const config::ThirdPartyLoginUiConfig* uiConfig, bool wasSuccess,
                Callback<> continueCB);
  // Call one of these after Populate if the sign-in is complete only after a restart.
  void TellWhichAccountOpens(const std::string& clide);
  void TellThatSignInMoves();  // to this account; the server may still refuse it
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void Continue();
  void ShowAccount(SocialPlayer* loaded = nullptr);

  Inject<SocialPlayers> socialPlayers;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadPlayer;
  Ref<SwayText> titleLbl, subTextLbl;
  Ref<Face> successToggle;  // its icon shows success or failure
  Ref<SwayFlowImage> providerImg;
  std::vector<Ref<UIButton>> continueButtons;
  Callback<> continueCallback;
  Ref<SocialPlayer> account;  // the one that opens after this dialog; null: the same as before
  std::string providerName;

 public:
  using Self = AccountBindingsSignInResultDialog;
  using Authored = Fields<UIAnimationScreen, &Self::titleLbl, &Self::subTextLbl, &Self::successToggle,
                          &Self::providerImg, &Self::continueButtons>;
};

}  // namespace lumaro
