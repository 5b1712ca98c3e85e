#include "game/frontend/rewardinfo/screens/CampaignGachaBoxSlotRewardScreen.h"

#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyElement.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"

namespace lumaro {

void CampaignGachaBoxSlotRewardScreen::ShowSteps() {
  const auto* step = As<logic::CampaignGachaBoxSlotTransactionStep>(SingleStep());
  if (!step) return;
  amountLabel->SetLoc(step->AmountGained());
  currencyImage->Setup(campaignGachaBoxes->CurrencyForCampaignGachaBoxes());
}

void CampaignGachaBoxSlotRewardScreen::OnTransitionOutComplete() {
  BaseRewardScreen::OnTransitionOutComplete();
  visualsRefresh->Dispatch({});
}

}  // namespace lumaro
