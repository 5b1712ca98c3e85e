#include "game/frontend/boxes/dialogs/SkipCampaignGachaBoxCountdownConfirmationDialog.h"

#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayLang.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/theme/Face.h"
#include "game/ui/time/TimeElement.h"
#include "logic/ads/UserVideoAds.h"
#include "model/config/game.h"

namespace lumaro {

using SkipDialog = SkipCampaignGachaBoxCountdownConfirmationDialog;

void SkipDialog::Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onSkipConfirmed) {
  PayToOpenBoxDialog::Setup(slot, std::move(onSkipConfirmed));
  ShowTimeAndOffer();
}

void SkipDialog::OnInjected() {
  PayToOpenBoxDialog::OnInjected();
  speedupConfirmButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(SpeedUp()); }});
}

void SkipDialog::ShowTimeAndOffer() {
  constexpr auto kPlace = VideoAdInProgressType::SpeedupBoxUnlock;
  timeLeftElement->Initialise(campaignGachaBoxesSystem->GetCountdownEndTime(*slotTemplate));
  const config::GachaBoxTemplate* box = campaignGachaBoxesSystem->GetGachaBox(*slotTemplate)->box();
  const bool isOffered =
      ads->IsReady(kPlace) && userVideoAds->CanShowCampaignBoxSpeedupAd() &&
      userVideoAds->CampaignBoxSpeedupRequirementsPass(box) && GetPrice().IsSuccess();
  speedupConfirmButton->Owner()->SetActive(isOffered);
  if (!isOffered) return;
  const TimeSpan saved = gameConfig->VideoAdsSettings->campaignBoxSpeedupGlobalSettings->amountOfTimeToSkip();
  const std::string time = TimeElement::GenerateTextForTimeSpan(saved).ToString();
  speedupConfirmButton->GetComponent<Face>()->SetText(
      SwayLang::GetTranslator("video-ads-skip-gacha-box-text").Bind("time", time).ToString());
  ads->ReportOffer(ads->Offer(kPlace).Add("ad_reward", box->idLabel));
}

Task<> SkipDialog::SpeedUp() {
  if (!co_await ads->ShowVideoAdForCampaignBoxSpeedup(slotTemplate.get())) co_return;
  if (campaignGachaBoxesSystem->CanBeClaimed(*slotTemplate, Now())) ConfirmAndClose();
  else ShowTimeAndOffer();
}

SkipDialog::Price SkipDialog::GetPrice() const {
  if (campaignGachaBoxesSystem->CanBeClaimed(*slotTemplate, Now()))
    return {.Status = logic::CampaignGachaBoxesSystem::AmountToSkipStatus::FailedCountdownFinished};
  return campaignGachaBoxesSystem->GetAmountToSkip(*slotTemplate, Now());
}

}  // namespace lumaro
