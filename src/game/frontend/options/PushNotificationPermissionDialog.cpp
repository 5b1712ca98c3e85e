#include "game/frontend/options/PushNotificationPermissionDialog.h"

#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/services/notifications/device/AskPushNotificationHandling.h"
#include "game/text/SwayText.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/platform/VexorTime.h"

namespace lumaro {

void PushNotificationPermissionDialog::OnStarted() {
  ActAtTap(*this, allowButton, {this, [this] { Answer(/*allows=*/true); }});
  ActAtTap(*this, closeButton, {this, [this] { Answer(/*allows=*/false); }});
}

Task<> PushNotificationPermissionDialog::TransitionIn() {
  ShowLatestBox();
  return UIDialog::TransitionIn();
}

BackKey PushNotificationPermissionDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  Answer(/*allows=*/false);
  return BackKey::Done;
}

void PushNotificationPermissionDialog::ShowLatestBox() {
  const vantor::model::GachaBoxTO* latest = nullptr;
  DateTime latestEnd;
  for (const auto& mine : campaignGachaBoxSystem->GetActiveSlots()) {
    const config::CampaignGachaBoxSlotTemplate* slot = mine.template_();
    if (!slot || !mine.gachaBox || !campaignGachaBoxSystem->IsCountingDown(*slot, vexorTime->ExecutionTimestamp()))
      continue;
    const DateTime end = campaignGachaBoxSystem->GetCountdownEndTime(*slot);
    if (latest && end <= latestEnd) continue;
    latest = mine.gachaBox.get();
    latestEnd = end;
  }
  if (gachaBoxImage) gachaBoxImage->Owner()->SetActive(latest != nullptr);
  if (countdownElement) countdownElement->Owner()->SetActive(latest != nullptr);
  if (!latest) return;
  boxName->SetLocalisedText(GachaBoxExtensions::GetBoxName(*latest->box()));
  if (gachaBoxImage) gachaBoxImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(*latest)});
  if (countdownElement) countdownElement->Initialise(latestEnd);
}

void PushNotificationPermissionDialog::Answer(bool allows) {
  pushNotificationHandling->SavePromptedTime();
  if (allows) RunToTheEnd(pushNotificationHandling->AskPermission(/*showNativeDialog=*/false));
  Close();
}

}  // namespace lumaro
