#pragma once
#include "game/frontend/boxes/dialogs/PayToOpenBoxDialog.h"

namespace lumaro {

// Pays for what is left of a countdown. When that ends meanwhile, it is free.
class SkipCampaignGachaBoxCountdownConfirmationDialog final : public PayToOpenBoxDialog {
 public:
  void Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onSkipConfirmed) override;

 private:
  IAPTrafficSource TrafficSource() const override { return IAPTrafficSource::SkipBoxUnlock; }
  Price GetPrice() const override;

  Ref<TimeElement> timeLeftElement;

 public:
  using Authored = Fields<PayToOpenBoxDialog, &SkipCampaignGachaBoxCountdownConfirmationDialog::timeLeftElement>;
};

}  // namespace lumaro
