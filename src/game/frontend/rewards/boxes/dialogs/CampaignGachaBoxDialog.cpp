#include "game/frontend/rewards/boxes/dialogs/CampaignGachaBoxDialog.h"

#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewards/boxes/dialogs/CampaignGachaBoxDialogHeaderElement.h"
#include "game/text/Lang.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

void CampaignGachaBoxDialog::OnInjected() {
  UIDialog::OnInjected();
  ActAtTap(*this, confirmationButton, {this, [this] { OnConfirmPressed(); }});
  closeButton->AddListener({this, [this] { OnBackKey(); }});
}

void CampaignGachaBoxDialog::Setup(const vantor::model::GachaBoxTO* box, Callback<> whenConfirmed) {
  onConfirm = std::move(whenConfirmed);
  confirmed = false;
  if (!box || !box->box()) return;
  campaignBoxHeaderElement->Setup(*box);
  face->SetText(GachaBoxExtensions::GetBoxName(*box->box()));
  face->SetDetail(gachaBoxes->IsEmptyForGood(*box) ? Lang::Tran("gacha-box-content-info-all-won")
                                                   : GachaBoxExtensions::GetGachaBoxContentInfo(*box));
}

void CampaignGachaBoxDialog::ConfirmAndClose() {
  if (std::exchange(confirmed, true)) return;
  if (onConfirm) onConfirm();
  Close();
}

}  // namespace lumaro
