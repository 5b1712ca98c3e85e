#include "game/frontend/options/SettingsMenuButtonElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/support/PlayerSupport.h"
#include "game/services/support/PlayerSupportRoosters.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/Rooster.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

void SettingsMenuButtonElement::OnInjected() {
  button->AddListener({this, &Self::OnButtonPressed});
  AutoSignalDetach::Add(*likedSongsStatusChanged,
                        {this, [this](musickit::MusicKitLikedSongsStatusChangedEvent) { RefreshRooster(); }}, *this);
  if (playerSupportMessageUpdate)
    AutoSignalDetach::Add(
        *playerSupportMessageUpdate, {this, [this](PlayerSupportMessageUpdateEvent) { RefreshRooster(); }}, *this);
  if (socialConnectionListChanged)
    AutoSignalDetach::Add(
        *socialConnectionListChanged, {this, [this](const SocialConnectionListChanged&) { RefreshRooster(); }}, *this);
  RefreshRooster();
}

void SettingsMenuButtonElement::OnEnabled() {
  if (gameConfig) RefreshRooster();
}

void SettingsMenuButtonElement::OnButtonPressed() {
  coroutineRunner->StartCoroutine(ShowOptions());
  if (playerSupport) playerSupport->SetMainMenuSeen();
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
  if (!rooster) return;
  const int answers = playerSupport ? playerSupport->GetMainMenuCount() : 0;
  const int count = answers + int(deviceSettings->AppleMusicUnseenLikedSong.Value()) + int(IsLoginPromptDue());
  rooster->SetAlertRooster(count > 0, count);
}

}  // namespace lumaro
