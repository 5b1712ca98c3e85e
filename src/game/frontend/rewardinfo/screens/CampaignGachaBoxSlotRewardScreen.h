#pragma once
#include "game/frontend/rewardinfo/screens/BaseRewardScreen.h"

namespace lumaro {

class CurrencyElement;
class SwayText;
namespace logic {
struct RefreshCampaignGachaBoxVisuals;
}

// Shows coins for a box slot that did not come from a song. The slots animate them when this screen has closed.
class CampaignGachaBoxSlotRewardScreen final : public BaseRewardScreen {
  void ShowSteps() override;
  void OnTransitionOutComplete() override;

  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<Signal<logic::RefreshCampaignGachaBoxVisuals>> visualsRefresh;
  Ref<CurrencyElement> currencyImage;
  Ref<SwayText> amountLabel;

 public:
  using Authored = Fields<BaseRewardScreen, &CampaignGachaBoxSlotRewardScreen::currencyImage,
                          &CampaignGachaBoxSlotRewardScreen::amountLabel>;
};

}  // namespace lumaro
