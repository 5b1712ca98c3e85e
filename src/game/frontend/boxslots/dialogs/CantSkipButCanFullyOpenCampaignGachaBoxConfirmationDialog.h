#pragma once
#include "game/frontend/boxslots/dialogs/PayToOpenBoxDialog.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

// Shown when another box is counting down, so that this one cannot start. The player can pay for its whole countdown.
// When the other box has finished, the dialog confirms by itself, because the box can now start for free.
class CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog final : public PayToOpenBoxDialog {
  void OnUpdate() override {
    PayToOpenBoxDialog::OnUpdate();
    if (!slotTemplate || !CanClose() || gameCanvas->HasOtherDialogsApartFrom(this)) return;
    if (campaignGachaBoxesSystem->CanCountdownBegin(*slotTemplate, Now())) ConfirmAndClose();
  }
  IAPTrafficSource TrafficSource() const override { return IAPTrafficSource::ForceBoxUnlock; }
  Price GetPrice() const override { return campaignGachaBoxesSystem->GetAmountToForceOpen(*slotTemplate); }
  bool CanBePaidFor() const override { return campaignGachaBoxesSystem->CanSlotBeForceOpened(*slotTemplate, Now()); }

 public:
  using Authored = Fields<PayToOpenBoxDialog>;
};

}  // namespace lumaro
