#include "game/frontend/boxes/dialogs/SkipCampaignGachaBoxCountdownConfirmationDialog.h"

#include "game/ui/time/TimeElement.h"

namespace lumaro {

using SkipDialog = SkipCampaignGachaBoxCountdownConfirmationDialog;

void SkipDialog::Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onSkipConfirmed) {
  PayToOpenBoxDialog::Setup(slot, std::move(onSkipConfirmed));
  timeLeftElement->Initialise(campaignGachaBoxesSystem->GetCountdownEndTime(*slot));
}

SkipDialog::Price SkipDialog::GetPrice() const {
  if (campaignGachaBoxesSystem->CanBeClaimed(*slotTemplate, Now()))
    return {.Status = logic::CampaignGachaBoxesSystem::AmountToSkipStatus::FailedCountdownFinished};
  return campaignGachaBoxesSystem->GetAmountToSkip(*slotTemplate, Now());
}

}  // namespace lumaro
