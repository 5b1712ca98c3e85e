#pragma once
#include "game/frontend/rewards/boxes/dialogs/CampaignGachaBoxDialog.h"

namespace lumaro {

class TimeElement;

// Asks whether the box should start its countdown.
class OpenCampaignGachaBoxConfirmationDialog final : public CampaignGachaBoxDialog {
 public:
  void Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onUnlockConfirmed);

 private:
  Task<> TransitionOut() override;

  Inject<Signal<FtueTriggerEvent>> triggerDispatcher;
  Ref<TimeElement> durationElement;

 public:
  using Authored = Fields<CampaignGachaBoxDialog, &OpenCampaignGachaBoxConfirmationDialog::durationElement>;
};

}  // namespace lumaro
