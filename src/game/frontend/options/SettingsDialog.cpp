#include "game/frontend/options/SettingsDialog.h"

#include "engine/app/Application.h"
#include "engine/app/PlatformServices.h"
#include "game/config/AppConfig.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/options/LanguageSelectDialog.h"
#include "game/frontend/options/SendCustomisation.h"
#include "game/frontend/options/SettingsDialogElement.h"
#include "game/text/SwayLang.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorPlayerData.h"
#include "model/config/sounds.h"
#include "model/sharedlang.h"

namespace lumaro {

static void LogSetting(const char* name, bool on) {
  Logger::LogCh("Settings", Concat(on ? "Enabled " : "Disabled ", name));
}

void SettingsDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  if (PlatformServices::Current().device != DeviceKind::Desktop)
    AddSetting("vibrations", deviceSettings->HapticFeedback.Value(),
               {this, [this](bool on) {
                  deviceSettings->HapticFeedback.SetValue(on);
                  LogSetting("Haptics", on);
                }});
  AddSetting("hit-sounds", deviceSettings->InteractionTouchAudioFeedback.Value(),
             {this, [this](bool on) {
                deviceSettings->InteractionTouchAudioFeedback.SetValue(on);
                LogSetting("Hit Sounds", on);
              }});
  AddSetting(
      "auto-shuffle-options-title", customisations->AutoShuffleEnabled(),
      {this,
       [this](bool on) {
         SendCustomisation(*client, *gameConfig, &config::AutoShuffleEnabledCustomisationsAuditData::enabled, on);
         LogSetting("AutoShuffle", on);
       }},
      "btn-settings-auto-shuffle-info");
  AddSetting(
      "event-tile-sfx", deviceSettings->EventTileAudio.Value(),
      {this,
       [this](bool on) {
         deviceSettings->EventTileAudio.SetValue(on);
         LogSetting("Event Tile Audio", on);
       }},
      "btn-settings-event-tile-sfx-info");
  AddSetting("performance-mode", deviceSettings->Tweakable_VFX.Value() != TweakState::FULLY_ACTIVE,
             {this, [this](bool on) {
                constexpr auto kOff = static_cast<TweakState>(3);  // neither visible nor processed
                deviceSettings->Tweakable_VFX.SetValue(on ? kOff : TweakState::FULLY_ACTIVE);
                LogSetting("Performance Mode", on);
              }});
  accuracyTextObject->SetActive(featureFlags->AccuracyTextSetting());

  CloseAtTap(*this, closeButtons);
  language->Owner()->SetActive(SwayLang::AvailableLanguages().size() > 1);
  ActAtTap(*this, language, {this, &SettingsDialog::OpenLanguages});
  copyClide->AddListener({this, [this] {
                            Application::SetCopyBuffer(playerData->Clide());
                            copyClide->GetComponent<Face>()->SetDetail(Lang::Tran("copied"));
                          }});
}

Task<> SettingsDialog::TransitionIn() {
  SendAudioTrigger(gameConfig->Audio->UIOverlaySettingsAppear());
  for (const sharedlang::LanguageConfig* each : SwayLang::AvailableLanguages())
    if (each->id == Lang::Language()) language->GetComponent<Face>()->SetDetail(LanguageSelectDialog::NameOf(*each));
  accuracyMode->ShowInfoButton("btn-settings-accuracy-mode-info");
  Face& playerId = *copyClide->GetComponent<Face>();
  const bool isOffline = AppProfile::MocksOnline();
  copyClide->SetInteractable(!isOffline);
  playerId.SetText(Lang::Tran(isOffline ? "playing-offline" : "player-id"));
  playerId.SetDetail(isOffline ? Lang::Tran("playing-offline-about") : playerData->Clide());
  return UIAnimationScreen::TransitionIn();
}

void SettingsDialog::AddSetting(const std::string& titleLoc, bool value, Callback<bool> onChanged,
                                const std::string& infoTrigger) {
  SettingsDialogElement* row = Instantiate(*settingsElementPrefab, settingsElementPrefab->Placement()->Parent());
  container->Inject(*row->Owner());
  row->Owner()->SetActive(true);
  row->Setup(titleLoc, value, std::move(onChanged), infoTrigger);
}

void SettingsDialog::Close(Callback<> onComplete) {
  if (CanClose()) SendAudioTrigger(gameConfig->Audio->UIOverlaySettingsDisappear());
  UIAnimationScreen::Close(std::move(onComplete));
}

void SettingsDialog::OpenLanguages() {
  Close({this, [this] { screenManager->RequestDialog<LanguageSelectDialog>(); }});
}

}  // namespace lumaro
