#include "game/frontend/musiclibrary/MusicKitButton.h"

#include "game/app/events/AutoDetach.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/musiclibrary/AppleMusicInfoPopup.h"
#include "game/frontend/musiclibrary/AppleMusicSyncDialog.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/SmallSubProfiles.h"

namespace lumaro {

void MusicKitButton::OnStarted() {
  if (mainButton) mainButton->AddListener({this, &Self::OnMainButtonPressed});
  if (infoButton) infoButton->AddListener({this, &Self::OnInfoButtonPressed});
  AutoSignalDetach::Get(*this)
      .Add(*statusChanged, {this, [this](musickit::MusicKitStatusChangedEvent) { UpdateState(); }})
      .Add(*likedSongsStatusChanged,
           {this, [this](musickit::MusicKitLikedSongsStatusChangedEvent) { RefreshRooster(); }});
  UpdateState();
}

void MusicKitButton::UpdateState() {
  const bool isSynced = musicKitStatus->Status() == musickit::MusicKitStatusType::FullyEnabled;
  SetShouldBeActive(musicKitStatus->IsMusicKitFeatureEnabled());
  if (buttonState) {
    buttonState->SetStateActive(MusicKitButtonLook::SyncRewardAvailable, !userMusicKit->HasReceivedSyncReward());
    buttonState->SetStateActive(MusicKitButtonLook::UserIsFullyEligableForAppleMusic, isSynced);
  }
  RefreshRooster();
  const std::string& text = isSynced ? buttonTextOverrideWhenSynced : buttonTextOverrideWhenNotSynced;
  if (mainButton && !text.empty() && Lang::HasTran(text)) mainButton->GetComponent<Face>()->SetText(Lang::Tran(text));
}

void MusicKitButton::SetShouldBeActive(bool visible) {
  if (state) state->SetStateActive(STATE_APPLE_BUTTON_VISIBLE, visible);
  if (activeRoot) activeRoot->SetActive(visible);
}

void MusicKitButton::RefreshRooster() {
  const bool waits = deviceSettings->AppleMusicUnsyncedLikedSong.Value();
  if (mainButton) mainButton->EnableAlertRooster(waits, waits ? 1 : 0);
}

void MusicKitButton::OnMainButtonPressed() {
  using Entry = AppleMusicSyncDialog::EntryLocationType;
  const Entry entry = buttonLocation == ButtonLocation::Wishlist ? Entry::Wishlist : Entry::Options;
  AppleMusicSyncDialog::Open(*screenManager, entry);
}

void MusicKitButton::OnInfoButtonPressed() { screenManager->RequestDialog<AppleMusicInfoPopup>(); }

}  // namespace lumaro
