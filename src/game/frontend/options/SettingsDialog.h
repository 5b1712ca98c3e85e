#pragma once
#include "game/ui/screens/UIAnimationScreen.h"
#include "logic/Systems.h"

namespace lumaro {

class DeviceSettings;
class Face;
class FtueTriggersSystem;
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
  template <class AuditData> void Send(bool AuditData::* field, bool value);
  void OpenLanguages();

  Inject<DiContainer> container;
  Inject<DeviceSettings> deviceSettings;
  Inject<FtueTriggersSystem> ftueTriggers;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserPlayerCustomisations> customisations;
  Inject<logic::VexorLegacyClient> client;
  Inject<logic::VexorPlayerData> playerData;

  Ref<Transform> rows;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> language, copyClide;

 public:
  using Authored = Fields<UIAnimationScreen, &SettingsDialog::rows, &SettingsDialog::closeButtons,
                          &SettingsDialog::language, &SettingsDialog::copyClide>;
};

}  // namespace lumaro
