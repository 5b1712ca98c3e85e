#include "game/frontend/boxes/dialogs/CampaignBoxesFullHardGateDialog.h"

#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/frontend/tutorials/FtueTriggerEvent.h"
#include "game/services/clients/HardGatesClient.h"
#include "game/ui/UIButton.h"
#include "logic/gates/HardGates.h"
#include "logic/shop/ShopItem.h"

namespace lumaro {

void CampaignBoxesFullHardGateDialog::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { Close(); }});
  hardGatePassShopItem->TrafficSource = IAPTrafficSource::UnlimitedPlayPopup;
}

Task<> CampaignBoxesFullHardGateDialog::TransitionIn() {
  const HardGatesClient::Items passes = hardGatesClient->FindEligibleHardGatePassShopItemsOrRefreshShop();
  hardGatePassShopItem->Owner()->SetActive(!passes.empty());
  if (!passes.empty()) hardGatePassShopItem->Populate(passes[0]);
  triggerSignal->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnCampaignBoxNoProgressShown));
  return UIDialog::TransitionIn();
}

void CampaignBoxesFullHardGateDialog::OnUpdate() {
  UIDialog::OnUpdate();
  if (State() == ScreenState::Active && !hardGates->IsUserHardGated()) Close();
}

}  // namespace lumaro
