#include "game/frontend/options/SettingsDialog.h"

#include "engine/app/Application.h"
#include "engine/app/PlatformServices.h"
#include "engine/ui/Toggle.h"
#include "game/config/AppConfig.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/options/LanguageSelectDialog.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/text/SwayLang.h"
#include "game/ui/Widgets.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/platform/VexorPlayerData.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/sounds.h"
#include "model/sharedlang.h"
#include "model/vantor.commands/profile.h"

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
         Send(&config::AutoShuffleEnabledCustomisationsAuditData::enabled, on);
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
  AddSetting("accuracy-mode", customisations->AccuracyModeEnabled(),
             {this, [this](bool on) { Send(&config::SetAccuracyModeAuditData::Enabled, on); }},
             "btn-settings-accuracy-mode-info");
  if (featureFlags->AccuracyTextSetting())
    AddSetting("accuracy-text", customisations->AccuracyTextEnabled(),
               {this, [this](bool on) { Send(&config::SetAccuracyTextAuditData::enabled, on); }});
  AddSetting("performance-mode", deviceSettings->Tweakable_VFX.Value() != TweakState::FULLY_ACTIVE,
             {this, [this](bool on) {
                constexpr auto kOff = static_cast<TweakState>(3);  // neither visible nor processed
                deviceSettings->Tweakable_VFX.SetValue(on ? kOff : TweakState::FULLY_ACTIVE);
                LogSetting("Performance Mode", on);
              }});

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
  Face& playerId = *copyClide->GetComponent<Face>();
  const bool isOffline = AppProfile::MocksOnline();
  copyClide->SetInteractable(!isOffline);
  playerId.SetText(Lang::Tran(isOffline ? "playing-offline" : "player-id"));
  playerId.SetDetail(isOffline ? Lang::Tran("playing-offline-about") : playerData->Clide());
  return UIAnimationScreen::TransitionIn();
}

void SettingsDialog::AddSetting(const std::string& titleLoc, bool value, Callback<bool> onChanged,
                                const std::string& infoTrigger) {
  SceneObject* row = Widgets::Add("Row", rows, Lang::Tran(titleLoc));
  if (!infoTrigger.empty() &&
      ftueTriggers->HasTrigger(FtueTriggerEvent(FtueTriggerEventType::OnTriggerableClicked, infoTrigger))) {
    SceneObject* info = Widgets::Add("QuietRoundButton", row->Transform(), "", Sign::Info);
    info->SetName("Info");
    container->Inject(*info);
    info->GetComponent<UIButton>()->SetFtueTriggerId(infoTrigger);
  }
  auto* toggle = Widgets::Add("Switch", row->Transform())->GetComponent<Toggle>();
  toggle->SetIsOn(value);
  toggle->OnValueChanged.Add(std::move(onChanged));
}

template <class AuditData>
void SettingsDialog::Send(bool AuditData::* field, bool value) {
  DrovikRoot& root = gameConfig->Root();
  auto data = New<AuditData>(root);
  data.get()->*field = value;
  auto audit = New<vantor::commands::SetPlayerCustomisation_VexorAudit>(root);
  audit->Data = data;
  client->Execute(audit);
}

void SettingsDialog::Close(Callback<> onComplete) {
  if (CanClose()) SendAudioTrigger(gameConfig->Audio->UIOverlaySettingsDisappear());
  UIAnimationScreen::Close(std::move(onComplete));
}

void SettingsDialog::OpenLanguages() {
  Close({this, [this] { screenManager->RequestDialog<LanguageSelectDialog>(); }});
}

}  // namespace lumaro
