#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/boxslots/dialogs/CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxslots/dialogs/OpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxslots/dialogs/SkipCampaignGachaBoxCountdownConfirmationDialog.h"
#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/rewards/boxes/Wishlist.h"
#include "game/frontend/rewards/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/shop.h"
#include "model/vantor.commands/boxes.h"

namespace lumaro {

using Controller = CampaignGachaBoxesVisualController;

static constexpr const char* kChannel = "CampaignGachaBoxes";

DateTime Controller::Now() const { return vexorTime->ExecutionTimestamp(); }

void Controller::OnSelected(const Slot& slot) {
  const logic::CampaignGachaBoxesSystem& boxes = *campaignGachaBoxesSystem;
  if (boxes.HasWishlistBoxWithoutEnoughLikes(*slot)) ShowNotEnoughLikesDialog(boxes.GetGachaBox(*slot));
  else if (boxes.CanCountdownBegin(*slot, Now())) StartSlotCountdown(slot);
  else if (boxes.CanBeClaimed(*slot, Now())) ClaimSlot(slot);
  else if (boxes.IsFirstInCountingDownQueue(*slot, Now())) SkipSlot(slot);
  else if (boxes.CanSlotBeForceOpened(*slot, Now())) ForceOpenSlot(slot);
  else if (!boxes.IsAmountFull(*slot) && boxes.CanContributeToSlots()) ExplainCoins();
}

void Controller::ExplainCoins() {
  const config::CurrencyDefinition* coins = campaignGachaBoxesSystem->CurrencyForCampaignGachaBoxes();
  if (coins && coins->HowToGetHelpText()) eventBus->Fire(ShowInfoPopup{coins->HowToGetHelpText()});
}

template <class TDialog>
void Controller::Ask(const Slot& slot, void (Controller::*onConfirm)(const Slot&)) {
  screenManager->RequestScreen<TDialog>(
      {this, [=, this](TDialog* dialog) {
         if (!dialog) return;
         dialog->Setup(slot, {this, [=, this] { (this->*onConfirm)(slot); }});
         dialog->Enter();
       }});
}

bool Controller::StartSlotCountdown(const Slot& slot) {
  if (campaignGachaBoxesSystem->IsAutoQueueEnabled()) {
    Unlock(slot);
    return true;
  }
  if (!campaignGachaBoxOpener->CanOpenOrShowDialog(*slot)) return false;
  Ask<OpenCampaignGachaBoxConfirmationDialog>(slot, &Controller::Unlock);
  return true;
}

void Controller::Unlock(const Slot& slot) {
  auto audit = New<vantor::commands::StartCountdownOnCampaignGachaBox_VexorAudit>(slot->Root());
  audit->slotTemplate_id = slot->id;
  vexorClient->Execute(audit);
  RequestVisualsRefresh();
  triggerSignal->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnCampaignBoxStartedOpening));
}

bool Controller::ClaimSlot(const Slot& slot) {
  DispatchClaimFtueEvent();
  campaignGachaBoxOpener->StartOpening(*slot, Refreshing());
  return true;
}

bool Controller::SkipSlot(const Slot& slot) {
  if (!campaignGachaBoxOpener->CanOpenOrShowDialog(*slot)) return false;
  Ask<SkipCampaignGachaBoxCountdownConfirmationDialog>(slot, &Controller::OnSkipConfirmed);
  return true;
}

// The countdown can have ended while the dialog was open. Then the box opens without payment.
void Controller::OnSkipConfirmed(const Slot& slot) {
  const std::string timestamp = Concat(Now().ToString(), ", ticks:", Now().Ticks());
  if (campaignGachaBoxesSystem->CanBeClaimed(*slot, Now())) {
    Logger::LogCh(kChannel, "Tried to skip opening but it was ready already. Just opening. Timestamp:", timestamp);
    ClaimSlot(slot);
    return;
  }
  Logger::LogCh(kChannel, "Skipped opening of box. Timestamp:", timestamp);
  DispatchClaimFtueEvent();
  campaignGachaBoxOpener->SkipOpening(*slot, Refreshing());
}

bool Controller::ForceOpenSlot(const Slot& slot) {
  if (!campaignGachaBoxOpener->CanOpenOrShowDialog(*slot)) return false;
  Ask<CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog>(slot, &Controller::OnForceOpenConfirmed);
  return true;
}

// If the other countdown has ended while the dialog was open, this one can start, and the player pays nothing.
void Controller::OnForceOpenConfirmed(const Slot& slot) {
  DispatchClaimFtueEvent();
  if (campaignGachaBoxesSystem->CanCountdownBegin(*slot, Now())) StartSlotCountdown(slot);
  else if (campaignGachaBoxesSystem->CanSlotBeForceOpened(*slot, Now()))
    campaignGachaBoxOpener->ForceOpenSlot(*slot, Refreshing());
}

bool Controller::ShowNotEnoughLikesDialog(const Ptr<vantor::model::GachaBoxTO>& box) {
  screenManager->RequestScreen<NotEnoughLikesForWishlistBoxDialog>(
      {this, [=, this](NotEnoughLikesForWishlistBoxDialog* dialog) {
         if (!dialog) return;
         dialog->Setup(
             box.get(), {this, [this] { ShowSongsToWishFor(*eventBus); }}, /*onCancel=*/{}, /*canCancel=*/true);
         dialog->Enter();
       }});
  return true;
}

void Controller::RequestVisualsRefresh() { visualsRefreshDispatcher->Dispatch({}); }
void Controller::DispatchClaimFtueEvent() {
  triggerSignal->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnCampaignBoxClaimed));
}

}  // namespace lumaro
