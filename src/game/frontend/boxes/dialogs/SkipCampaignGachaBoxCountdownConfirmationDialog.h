#pragma once
#include "game/frontend/boxes/dialogs/PayToOpenBoxDialog.h"

namespace lumaro {

namespace logic {
class UserVideoAds;
}
class VideoAdShowHelper;

// Pays for what is left of a countdown. When that ends meanwhile, it is free. An ad may shorten it.
class SkipCampaignGachaBoxCountdownConfirmationDialog final : public PayToOpenBoxDialog {
 public:
  void Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onSkipConfirmed) override;
  void OnInjected() override;

 private:
  IAPTrafficSource TrafficSource() const override { return IAPTrafficSource::SkipBoxUnlock; }
  Price GetPrice() const override;
  void ShowTimeAndOffer();
  Task<> SpeedUp();

  Inject<VideoAdShowHelper> ads;
  Inject<logic::UserVideoAds> userVideoAds;
  Ref<TimeElement> timeLeftElement;
  Ref<UIButton> speedupConfirmButton;

 public:
  using Self = SkipCampaignGachaBoxCountdownConfirmationDialog;
  using Authored = Fields<PayToOpenBoxDialog, &Self::timeLeftElement, &Self::speedupConfirmButton>;
};

}  // namespace lumaro
