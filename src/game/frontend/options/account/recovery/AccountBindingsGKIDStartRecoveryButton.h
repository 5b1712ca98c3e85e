#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
}
class ScreenManager;
class UIButton;

// Opens AccountBindingsGKIDRecoveryDialog. The button is hidden when recovery is not available.
class AccountBindingsGKIDStartRecoveryButton final : public Component {
 public:
  void OnInjected() override;

 private:
  Inject<logic::FeatureFlags> featureFlags;
  Inject<ScreenManager> screenManager;
  Ref<UIButton> gkidAccountRecoveryBtn;

 public:
  using Authored = Fields<Component, &AccountBindingsGKIDStartRecoveryButton::gkidAccountRecoveryBtn>;
};

}  // namespace lumaro
