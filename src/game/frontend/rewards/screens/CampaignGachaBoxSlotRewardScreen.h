#pragma once
#include "game/frontend/rewards/screens/BaseRewardScreen.h"

namespace lumaro {

class CurrencyElement;
class SwayText;
namespace logic {
struct RefreshCampaignGachaBoxVisuals;
}

// Coins that went into a box slot without a song. The slots show them once it has closed.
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
