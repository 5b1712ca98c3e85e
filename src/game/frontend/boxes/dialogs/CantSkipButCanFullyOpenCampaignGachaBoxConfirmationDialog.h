#pragma once
#include "game/frontend/boxes/dialogs/PayToOpenBoxDialog.h"

namespace lumaro {

// Another box counts down, so this one cannot: it can be opened for the price of its whole countdown.
class CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog final : public PayToOpenBoxDialog {
  IAPTrafficSource TrafficSource() const override { return IAPTrafficSource::ForceBoxUnlock; }
  Price GetPrice() const override { return campaignGachaBoxesSystem->GetAmountToForceOpen(*slotTemplate); }
  bool CanBePaidFor() const override { return campaignGachaBoxesSystem->CanSlotBeForceOpened(*slotTemplate, Now()); }

 public:
  using Authored = Fields<PayToOpenBoxDialog>;
};

}  // namespace lumaro
