#pragma once
#include "game/frontend/boxslots/dialogs/PayToOpenBoxDialog.h"

namespace lumaro {

class CampaignGachaBoxesVisualController;
class FlowMultiToggle;
class ShopItemPurchaseMessagePopupsV2;
class SwayText;

namespace logic {
class UserVideoAds;
}
class VideoAdShowHelper;

// Offers to pay for the rest of a countdown. If the countdown ends while the dialog is open, opening is free. An ad can
// shorten the countdown.
class SkipCampaignGachaBoxCountdownConfirmationDialog final : public PayToOpenBoxDialog {
 public:
  void Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onSkipConfirmed) override;
  void OnInjected() override;
  void OnUpdate() override;

 private:
  IAPTrafficSource TrafficSource() const override { return IAPTrafficSource::SkipBoxUnlock; }
  Price GetPrice() const override;
  void ShowTimeAndOffer();
  void ShowWhatAnAdDoes(bool opensBox);
  Task<> SpeedUp();
  void ShowTimeReduced();
  TimeSpan TimeOfAnAd() const;

  Inject<CampaignGachaBoxesVisualController> slots;
  Inject<ShopItemPurchaseMessagePopupsV2> messagePopups;
  Inject<VideoAdShowHelper> ads;
  Inject<logic::UserVideoAds> userVideoAds;
  Ref<TimeElement> timeLeftElement;
  Ref<UIButton> speedupConfirmButton, dropRateInfoButton;
  Ref<FlowMultiToggle> state;
  Ref<SwayText> timeReducedAmount;
  Ref<CanvasGroup> timeReducedAnimation;  // fades out after an ad

 public:
  using Self = SkipCampaignGachaBoxCountdownConfirmationDialog;
  using Authored =
      Fields<PayToOpenBoxDialog, &Self::timeLeftElement, &Self::speedupConfirmButton, &Self::dropRateInfoButton,
             &Self::state, &Self::timeReducedAmount, &Self::timeReducedAnimation>;
};

}  // namespace lumaro
