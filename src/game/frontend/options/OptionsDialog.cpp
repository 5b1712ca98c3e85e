#include "game/frontend/options/OptionsDialog.h"

#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "game/services/support/PlayerSupport.h"
#include "game/services/support/PlayerSupportRoosters.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void OptionsDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  CloseAtTap(*this, closeButtons);
  settingsButton->AddListener({this, [this] { screenManager->RequestDialog<SettingsDialog>(); }});
  supportButton->AddListener({this, [this] { screenManager->RequestDialog<SupportDialog>(); }});
  const FtueTriggerEvent explains(FtueTriggerEventType::OnTriggerableClicked, howToPlayButton->FtueTaggableId());
  howToPlayButton->Owner()->SetActive(ftueTriggers->HasTrigger(explains));
  AutoSignalDetach::Add(
      *playerSupportMessageUpdate, {this, [this](PlayerSupportMessageUpdateEvent) { RefreshRooster(); }}, *this);
  RefreshRooster();
}

void OptionsDialog::RefreshRooster() {
  const int answers = playerSupport->GetSubMenuCount();
  supportButton->EnableAlertRooster(answers > 0, answers);
}

void OptionsDialog::Enter(Callback<> onTransitionComplete) {
  closeType = OptionsDialogCloseType::Regular;
  UIAnimationScreen::Enter(std::move(onTransitionComplete));
}

void OptionsDialog::CloseFromAnotherUIOnTop() {
  closeType = OptionsDialogCloseType::ClosedByUIOnTop;
  Close();
}

Task<> OptionsDialog::TransitionIn() {
  SendAudioTrigger(gameConfig->Audio->UIOverlaySettingsAppear());
  deviceSettings->AppleMusicUnseenLikedSong.SetValue(false);
  likedSongsStatusChanged->Dispatch(
      {deviceSettings->AppleMusicUnseenLikedSong.Value(), deviceSettings->AppleMusicUnsyncedLikedSong.Value()});
  return UIAnimationScreen::TransitionIn();
}

Task<> OptionsDialog::TransitionOut() {
  SendAudioTrigger(gameConfig->Audio->UIOverlaySettingsDisappear());
  co_await UIAnimationScreen::TransitionOut();
  if (closeType == OptionsDialogCloseType::Regular)
    triggerDispatcher->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnMainMenuActive));
}

}  // namespace lumaro
