#pragma once
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class Face;
class SwayFlowImage;
class SwayText;
class UIButton;

// Shows whether a sign-in succeeded. The button and the back key both call `continueCB`.
class AccountBindingsSignInResultDialog final : public UIAnimationScreen {
 public:
  void Populate(ThirdPartyLoginProviderType type, const config::ThirdPartyLoginUiConfig* uiConfig, bool wasSuccess,
                Callback<> continueCB);
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void Continue();

  Ref<SwayText> titleLbl, subTextLbl;
  Ref<Face> successToggle;  // its icon shows success or failure
  Ref<SwayFlowImage> providerImg;
  std::vector<Ref<UIButton>> continueButtons;
  Callback<> continueCallback;

 public:
  using Self = AccountBindingsSignInResultDialog;
  using Authored = Fields<UIAnimationScreen, &Self::titleLbl, &Self::subTextLbl, &Self::successToggle,
                          &Self::providerImg, &Self::continueButtons>;
};

}  // namespace lumaro
