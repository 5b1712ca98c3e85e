#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
}
class ScreenManager;
class ThirdPartyLoginRegistrar;
class UIButton;

// The button in the settings that opens the account dialog. It is hidden when the device has no sign-in to offer.
class AccountBindingSignInSettingsElement final : public Component {
 public:
  void OnOpenClicked();
  void OnInjected() override;
  // Whether this device has a sign-in that the content switches on. Without one, the account dialog would be empty.
  static bool HasSomethingToOffer(const logic::FeatureFlags& flags, const ThirdPartyLoginRegistrar& registrar);

 private:
  Inject<logic::FeatureFlags> featureFlags;
  Inject<ScreenManager> screenManager;
  Inject<ThirdPartyLoginRegistrar> registrar;
  Ref<UIButton> openButton;

 public:
  using Authored = Fields<Component, &AccountBindingSignInSettingsElement::openButton>;
};

}  // namespace lumaro
