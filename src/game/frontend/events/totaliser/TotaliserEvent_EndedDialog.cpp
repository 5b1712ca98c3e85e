#include "game/frontend/events/totaliser/TotaliserEvent_EndedDialog.h"

#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"

namespace lumaro {

using EndedDialog = TotaliserEvent_EndedDialog;

void EndedDialog::OnInjected() {
  UIDialog::OnInjected();
  rewards = {engineFactory.get(), rewardPrefab};
  claimButton->AddListener({this, &EndedDialog::StartClaiming});
}

void EndedDialog::Setup(logic::LiveOpsTotaliserEvent& event) {
  totaliserEvent = &event;
  header->Setup(event);
  rewards.ResetIndex();
  for (int index : event.Progress().FindIndexes(logic::TotaliserProgress::CollectionState::Collectable))
    rewards.GetNext()->Setup(event.Progress().FindRewardToGive(index).get());
  rewards.HideRemaining();
  claimButton->SetInteractable(true);
}

BackKey EndedDialog::OnBackKey() {
  StartClaiming();
  return BackKey::Stays;
}

void EndedDialog::StartClaiming() {
  if (!CanClose() || !claimButton->Interactable()) return;
  claimButton->SetInteractable(false);
  RunToTheEnd(ClaimAndClose());
}

// The dialog is hidden meanwhile. Otherwise it would shine through between two rewards.
Task<> EndedDialog::ClaimAndClose() {
  Hide();
  while (State() != ScreenState::Inactive) co_await NextFrame();
  co_await eventsFrontEnd->ClaimAllRewardsTask(totaliserEvent);
  Close();
}

}  // namespace lumaro
