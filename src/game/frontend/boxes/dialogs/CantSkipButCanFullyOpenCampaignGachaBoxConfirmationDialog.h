#pragma once
#include "game/frontend/boxes/dialogs/PayToOpenBoxDialog.h"

namespace lumaro {

// Shown when another box is counting down, so that this one cannot start. The player can pay for its whole countdown.
class CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog final : public PayToOpenBoxDialog {
  IAPTrafficSource TrafficSource() const override { return IAPTrafficSource::ForceBoxUnlock; }
  Price GetPrice() const override { return campaignGachaBoxesSystem->GetAmountToForceOpen(*slotTemplate); }
  bool CanBePaidFor() const override { return campaignGachaBoxesSystem->CanSlotBeForceOpened(*slotTemplate, Now()); }

 public:
  using Authored = Fields<PayToOpenBoxDialog>;
};

}  // namespace lumaro
