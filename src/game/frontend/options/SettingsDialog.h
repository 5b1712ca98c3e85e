#pragma once
#include "game/ui/screens/UIAnimationScreen.h"
#include "logic/Systems.h"

namespace lumaro {

class DeviceSettings;
class Face;
class SettingsDialogElement;
class UIButton;

// The settings. Settings of the device are stored on the device. Settings of the player are sent as commands and belong
// to the account.
class SettingsDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  void AddSetting(const std::string& titleLoc, bool value, Callback<bool> onChanged,
                  const std::string& infoTrigger = {});
  void OpenLanguages();

  Inject<DiContainer> container;
  Inject<DeviceSettings> deviceSettings;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserPlayerCustomisations> customisations;
  Inject<logic::VexorLegacyClient> client;
  Inject<logic::VexorPlayerData> playerData;

  Ref<SettingsDialogElement> settingsElementPrefab, accuracyMode;
  Ref<SceneObject> accuracyTextObject;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> language, copyClide;

 public:
  using Authored =
      Fields<UIAnimationScreen, &SettingsDialog::settingsElementPrefab, &SettingsDialog::accuracyMode,
             &SettingsDialog::accuracyTextObject, &SettingsDialog::closeButtons, &SettingsDialog::language,
             &SettingsDialog::copyClide>;
};

}  // namespace lumaro
