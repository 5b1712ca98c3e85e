#pragma once
#include "game/frontend/account/ThirdPartyLoginRunner.h"

namespace lumaro {

class Face;
class UIButton;

// Signs in with one provider, and out again. It is hidden while that provider cannot be used, and while the player is
// signed in with another one.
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
