#pragma once
#include "game/frontend/rewards/boxes/dialogs/CampaignGachaBoxDialog.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"

namespace lumaro {

class BuyingHelper;
class CostElement;
class TimeElement;

// Offers to open a box at once, for a price that depends on the remaining time. A player who has too few gems is
// offered more, and the dialog stays open.
class PayToOpenBoxDialog : public CampaignGachaBoxDialog {
 public:
  virtual void Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onSkipConfirmed);
  void OnUpdate() override { ShowPrice(); }

 protected:
  using Price = logic::CampaignGachaBoxesSystem::AmountToSkipResult;
  virtual Price GetPrice() const = 0;
  virtual bool CanBePaidFor() const { return true; }  // called once, by Setup
  virtual IAPTrafficSource TrafficSource() const = 0;
  DateTime Now() const;

  Ptr<config::CampaignGachaBoxSlotTemplate> slotTemplate;

 private:
  void ShowPrice();
  void OnConfirmPressed() override;
  Task<> ConfirmIfAffordable();

  Inject<BuyingHelper> buyingHelper;
  Inject<logic::IVexorTime> vexorTime;
  Ref<CostElement> cost;
  Ref<TimeElement> hardGatePassTime;  // how long the player may play without limits after paying
  Ref<SceneObject> hardGatePass;
  std::optional<std::pair<int, TimeSpan>> shown;  // the price, and the time of the pass
  bool canBePaidFor = true;

 public:
  using Self = PayToOpenBoxDialog;
  using Authored = Fields<CampaignGachaBoxDialog, &Self::cost, &Self::hardGatePassTime, &Self::hardGatePass>;
};

}  // namespace lumaro
