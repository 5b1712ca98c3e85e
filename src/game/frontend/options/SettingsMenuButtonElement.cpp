#include "game/frontend/options/SettingsMenuButtonElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "game/ui/badges/Rooster.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIScreen.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

void SettingsMenuButtonElement::OnStarted() {
  button->AddListener({this, &Self::OnButtonPressed});
  AutoSignalDetach::Add(*likedSongsStatusChanged,
                        {this, [this](musickit::MusicKitLikedSongsStatusChangedEvent) { RefreshRooster(); }}, *this);
  RefreshRooster();
}

void SettingsMenuButtonElement::OnEnabled() {
  if (gameConfig) RefreshRooster();
}

void SettingsMenuButtonElement::OnButtonPressed() {
  coroutineRunner->StartCoroutine(ShowOptions());
  RefreshRooster();
}

Task<> SettingsMenuButtonElement::ShowOptions() {
  co_await ShowUntilClosed(co_await screenManager->GetScreen<OptionsDialog>());
  RefreshRooster();
}

bool SettingsMenuButtonElement::IsLoginPromptDue() const {
  config::FtueTriggerTemplate* prompt = gameConfig->GetFtueTriggerById(thirdPartyLoginFtueTriggerId);
  return prompt && ftueTriggers->AreRequirementsMet(prompt);
}

void SettingsMenuButtonElement::RefreshRooster() {
  const int count = int(deviceSettings->AppleMusicUnseenLikedSong.Value()) + int(IsLoginPromptDue());
  rooster->SetAlertRooster(count > 0, count);
}

}  // namespace lumaro
