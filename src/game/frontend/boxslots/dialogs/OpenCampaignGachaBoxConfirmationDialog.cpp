#include "game/frontend/boxslots/dialogs/OpenCampaignGachaBoxConfirmationDialog.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"

namespace lumaro {

void OpenCampaignGachaBoxConfirmationDialog::Setup(
    const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onUnlockConfirmed) {
  const vantor::model::GachaBoxTO* box = campaignGachaBoxesSystem->GetGachaBox(*slot);
  CampaignGachaBoxDialog::Setup(box, std::move(onUnlockConfirmed));
  if (box && box->box()) durationElement->Initialise(box->box()->CampaignBoxCountdownDuration());
}

// If the player declines, a tutorial that needs the countdown must start again.
Task<> OpenCampaignGachaBoxConfirmationDialog::TransitionOut() {
  co_await CampaignGachaBoxDialog::TransitionOut();
  if (!confirmed) triggerDispatcher->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnMainMenuActive));
}

}  // namespace lumaro
