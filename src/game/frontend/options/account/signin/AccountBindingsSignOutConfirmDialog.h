#pragma once
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class SwayFlowImage;
class SwayText;
class UIButton;

// Asks whether the player wants to sign out. The caller closes the dialog after it has carried out the answer.
class AccountBindingsSignOutConfirmDialog final : public UIAnimationScreen {
 public:
  // `btnChoiceCB` receives true to sign out. The back key answers false.
  void Populate(ThirdPartyLoginProviderType type, const config::ThirdPartyLoginUiConfig* uiConfig,
                Callback<bool> btnChoiceCB);
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void Choose(bool signsOut);

  Ref<SwayFlowImage> providerImg;
  Ref<SwayText> txtLbl;
  Ref<UIButton> signOutButton, cancelButton;
  Callback<bool> buttonCB;

 public:
  using Self = AccountBindingsSignOutConfirmDialog;
  using Authored =
      Fields<UIAnimationScreen, &Self::providerImg, &Self::txtLbl, &Self::signOutButton, &Self::cancelButton>;
};

}  // namespace lumaro
