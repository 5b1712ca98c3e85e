#pragma once
#include "game/frontend/options/account/signin/ThirdPartyLoginRunner.h"

namespace lumaro {

class Face;
class UIButton;

// Signs the player in with one provider, or out. The button is hidden while its provider is not available, and while
// the player is signed in with another provider.
class ThirdPartyLoginButton final : public Component {
 public:
  void OnInjected() override;

 private:
  void UpdateSignInBtn();
  void OnLoginChanged(const ThirdPartyLoginChangedEvent&) { UpdateSignInBtn(); }

  Inject<ThirdPartyLoginRunner> runner;
  Inject<ThirdPartyLoginRegistrar> registrar;
  Inject<Signal<ThirdPartyLoginChangedEvent>> thirdPartyLoginChangedSignal;
  ThirdPartyLoginProviderType providerType = ThirdPartyLoginProviderType::None;
  Ref<UIButton> signInBtn;
  Ref<Face> signInTxt;

 public:
  using Authored = Fields<Component, &ThirdPartyLoginButton::providerType, &ThirdPartyLoginButton::signInBtn,
                          &ThirdPartyLoginButton::signInTxt>;
};

}  // namespace lumaro
