#include "game/frontend/boxslots/dialogs/SkipCampaignGachaBoxCountdownConfirmationDialog.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/UserVideoAds.h"
#include "model/config/game.h"

namespace lumaro {

using SkipDialog = SkipCampaignGachaBoxCountdownConfirmationDialog;

static constexpr const char *SkipWithVideoAdsState = "SkipWithVideoAds",
                            *SkipCompletelyState = "SkipCompletelyWithVideoAds";

void SkipDialog::Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onSkipConfirmed) {
  PayToOpenBoxDialog::Setup(slot, std::move(onSkipConfirmed));
  if (timeReducedAnimation) {
    Tweens::KillAll(timeReducedAnimation);
    timeReducedAnimation->SetAlpha(0);
  }
  ShowTimeAndOffer();
}

void SkipDialog::OnInjected() {
  PayToOpenBoxDialog::OnInjected();
  speedupConfirmButton->AddListener({this, [this] { RunToTheEnd(SpeedUp()); }});
  dropRateInfoButton->Owner()->SetActive(messagePopups->CanShowDropRateInfoDialog());
  dropRateInfoButton->AddListener({this, [this] { messagePopups->ShowGachaBoxDropRateInfoDialog(); }});
}

void SkipDialog::OnUpdate() {
  PayToOpenBoxDialog::OnUpdate();
  if (!slotTemplate || confirmed) return;
  state->SetStateActive("CountdownEnded", campaignGachaBoxesSystem->CanBeClaimed(*slotTemplate, Now()));
  if (!state->GetStateActive(SkipWithVideoAdsState)) return;
  const Price price = GetPrice();
  state->SetStateActive(SkipWithVideoAdsState, price.IsSuccess());
  const bool opensBox = price.IsSuccess() && price.DurationToSkip < TimeOfAnAd();
  if (opensBox != state->GetStateActive(SkipCompletelyState)) ShowWhatAnAdDoes(opensBox);
}

void SkipDialog::ShowWhatAnAdDoes(bool opensBox) {
  state->SetStateActive(SkipCompletelyState, opensBox);
  const std::string time = TimeElement::GenerateTextForTimeSpan(TimeOfAnAd()).ToString();
  speedupConfirmButton->GetComponent<Face>()->SetText(
      opensBox ? Lang::Tran("video-ads-open-gacha-box-text")
               : SwayLang::GetTranslator("video-ads-skip-gacha-box-text").Bind("time", time).ToString());
}

TimeSpan SkipDialog::TimeOfAnAd() const {
  return gameConfig->VideoAdsSettings->campaignBoxSpeedupGlobalSettings->amountOfTimeToSkip();
}

void SkipDialog::ShowTimeAndOffer() {
  constexpr auto kPlace = VideoAdInProgressType::SpeedupBoxUnlock;
  if (timeLeftElement) timeLeftElement->Initialise(campaignGachaBoxesSystem->GetCountdownEndTime(*slotTemplate));
  const config::GachaBoxTemplate* box = campaignGachaBoxesSystem->GetGachaBox(*slotTemplate)->box();
  const bool isOffered =
      ads->IsReady(kPlace) && userVideoAds->CanShowCampaignBoxSpeedupAd() &&
      userVideoAds->CampaignBoxSpeedupRequirementsPass(box) && GetPrice().IsSuccess();
  state->SetStateActive(SkipWithVideoAdsState, isOffered);
  ShowWhatAnAdDoes(/*opensBox=*/isOffered && GetPrice().DurationToSkip < TimeOfAnAd());
  if (!isOffered) return;
  ads->ReportOffer(ads->Offer(kPlace).Add("ad_reward", box->idLabel));
}

Task<> SkipDialog::SpeedUp() {
  speedupConfirmButton->SetInteractable(false);
  const VideoAdOutcome watched = co_await ads->ShowVideoAdForCampaignBoxSpeedup(slotTemplate.get());
  speedupConfirmButton->SetInteractable(true);
  if (!watched) co_return;
  if (campaignGachaBoxesSystem->CanBeClaimed(*slotTemplate, Now())) co_return ConfirmAndClose();
  slots->RequestVisualsRefresh();
  ShowTimeAndOffer();
  ShowTimeReduced();
}

void SkipDialog::ShowTimeReduced() {
  const std::string time = TimeElement::GenerateTextForTimeSpan(TimeOfAnAd()).ToString();
  if (timeReducedAmount) timeReducedAmount->SetLoc(SwayLang::GetTranslator("box-dialog-time-saved").Bind("time", time));
  if (!timeReducedAnimation) return;
  Tweens::KillAll(timeReducedAnimation);
  timeReducedAnimation->SetAlpha(1);
  FadeTo(*timeReducedAnimation, 0, 0.5f).Delay(2);
}

SkipDialog::Price SkipDialog::GetPrice() const {
  if (campaignGachaBoxesSystem->CanBeClaimed(*slotTemplate, Now()))
    return {.Status = logic::CampaignGachaBoxesSystem::AmountToSkipStatus::FailedCountdownFinished};
  return campaignGachaBoxesSystem->GetAmountToSkip(*slotTemplate, Now());
}

}  // namespace lumaro
