#include "game/frontend/musiclibrary/AppleMusicSyncPanels.h"

#include "game/services/musiclibrary/MusicKitStatus.h"
#include "game/ui/motion/chain/FlowChain.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/ProgressBar.h"

namespace lumaro {

void AppleMusicSyncDialog_Signup::Setup(const Callback<>& onSignup, const Callback<>& onClose) {
  for (const Ref<UIButton>& button : signupButtons) button->AddListener(onSignup);
  for (const Ref<UIButton>& button : closeButtons) button->AddListener(onClose);
}

void AppleMusicSyncDialog_InProgress::Setup(const std::string& textId, float progress) {
  progressText->SetLoc(textId);
  progressBar->SetValue(progress);
}

void AppleMusicSyncDialog_Popup::SetupPopup(
    const char* headerId, const char* bodyId, const std::vector<PopupButtonSetup>& buttonSetups) {
  for (const Ref<UIButton>& button : std::exchange(buttons, {})) Destroy(button->Owner());
  titleText->SetLoc(headerId);
  bodyText->SetLoc(bodyId);
  if (!popupButtonPrefab) return;
  popupButtonPrefab->Owner()->SetActive(true);
  for (const PopupButtonSetup& setup : buttonSetups) {
    UIButton* button =
        engineFactory->InstantiateFromPrefab(popupButtonPrefab, popupButtonPrefab->Placement()->Parent());
    button->GetComponent<Face>()->SetText(Lang::Tran(setup.textId));
    if (setup.OnPressCallback) button->AddListener(setup.OnPressCallback);
    buttons.push_back(button);
  }
  popupButtonPrefab->Owner()->SetActive(false);
}

void AppleMusicSyncDialog_SyncComplete::RefreshAndShow(bool hasReward) {
  const bool canAddSongs =
      musicKitStatus->Capabilities() &
      musickit::MusicKitNativeInterface::SKCloudServiceCapabilityAddToCloudMusicLibrary;
  if (bodyText)
    bodyText->SetLoc(canAddSongs ? "applemusic_body_label_2" : "apple-music-sync-complete-no-add-to-cloud-body");
  continueButton->GetComponent<Face>()->SetText(Lang::Tran(hasReward ? "button-claim-reward" : "button-ok"));
  if (showAnimation) showAnimation->Play();
}

}  // namespace lumaro
