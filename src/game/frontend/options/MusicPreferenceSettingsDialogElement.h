#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserCampaignSongsProfile;
}  // namespace lumaro::logic

namespace lumaro {

class Icon;
class ScreenManager;
class UIButton;

// The row in the settings that opens ChangeMusicPreferenceDialog. It is locked when the player has used up all changes.
class MusicPreferenceSettingsDialogElement final : public Component {
 public:
  void OnStarted() override;
  void OnEnabled() override;

 private:
  void Draw();

  Inject<ScreenManager> screenManager;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserCampaignSongsProfile> campaignSongsProfile;
  Inject<logic::UserCurrencies> userCurrencies;

  Ref<UIButton> changeButton;
  Ref<Icon> sign;

 public:
  using Self = MusicPreferenceSettingsDialogElement;
  using Authored = Fields<Component, &Self::changeButton, &Self::sign>;
};

}  // namespace lumaro
