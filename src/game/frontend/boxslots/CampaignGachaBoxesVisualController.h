#pragma once
#include "data/Ptr.h"
#include "logic/Systems.h"
#include "model/config/boxes.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class CampaignGachaBoxOpener;
class ScreenManager;
struct FtueTriggerEvent;
namespace logic {
class IVexorTime;
struct RefreshCampaignGachaBoxVisuals;
}  // namespace logic

// The actions for a box slot. Each one shows its confirmation dialog first.
class CampaignGachaBoxesVisualController final : public Object {
 public:
  using Slot = Ptr<config::CampaignGachaBoxSlotTemplate>;

  void OnSelected(const Slot& slot);  // runs the action that fits the slot's state

  // These return whether the action went ahead. A dialog can still have to be confirmed.
  bool StartSlotCountdown(const Slot& slot);
  bool ClaimSlot(const Slot& slot);
  bool SkipSlot(const Slot& slot);
  bool ForceOpenSlot(const Slot& slot);
  bool ShowNotEnoughLikesDialog(const Ptr<vantor::model::GachaBoxTO>& box);

  void RequestVisualsRefresh();

 private:
  template <class TDialog> void Ask(const Slot& slot,
                                    void (CampaignGachaBoxesVisualController::*onConfirm)(const Slot&));
  void ExplainCoins();
  void Unlock(const Slot& slot);
  void OnSkipConfirmed(const Slot& slot);
  void OnForceOpenConfirmed(const Slot& slot);
  void DispatchClaimFtueEvent();
  Callback<> Refreshing() { return {this, &CampaignGachaBoxesVisualController::RequestVisualsRefresh}; }
  DateTime Now() const;

  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
  Inject<CampaignGachaBoxOpener> campaignGachaBoxOpener;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxesSystem;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<logic::IVexorTime> vexorTime;
  Inject<Signal<logic::RefreshCampaignGachaBoxVisuals>> visualsRefreshDispatcher;
  Inject<Signal<FtueTriggerEvent>> triggerSignal;
};

}  // namespace lumaro
