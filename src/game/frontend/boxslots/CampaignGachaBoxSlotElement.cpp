#include "game/frontend/boxslots/CampaignGachaBoxSlotElement.h"

#include "core/time/FrameClock.h"
#include "engine/tween/Tweens.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewards/boxes/MoreSongs.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/Rooster.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro {

using SlotElement = CampaignGachaBoxSlotElement;

static constexpr float kBetweenWobbles = 2.4f;  // seconds

DateTime SlotElement::Now() const { return vexorTime->ExecutionTimestamp(); }

void SlotElement::OnInjected() {
  selectButton->AddListener({this, [this] { controller->OnSelected(slotTemplate); }});
}

void SlotElement::Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot) {
  slotTemplate = slot;
  ftueElement->SetElementId(Concat("campaignbox-", slot->id));
}

void SlotElement::SetNewValue(int value) {
  lastSeenValue = value;
  Refresh();
}

void SlotElement::SetHomescreenAnimating(bool animating) {
  homescreenAnimating = animating;
  Refresh();
}

// Returns whether this slot receives the next coins. While coins are still flying to an earlier slot, that one counts
// as filling.
bool SlotElement::IsFilling(bool isLocked) const {
  if (isLocked || lastSeenValue >= boxes->GetAmountRequired(*slotTemplate)) return false;
  if (lastSeenValue > 0) return true;
  const auto unseen = userTransactions->GetUnseenSteps<logic::CampaignGachaBoxSlotTransactionStep>();
  if (!unseen.empty() && homescreenAnimating) return unseen[0]->SlotTemplate() == slotTemplate.get();
  return boxes->GetNextActiveSlot() && boxes->GetNextActiveSlot()->template_() == slotTemplate.get();
}

void SlotElement::Refresh() {
  const config::CampaignGachaBoxSlotTemplate& slot = *slotTemplate;
  const vantor::model::GachaBoxTO* box = boxes->GetGachaBox(slot);
  const int required = boxes->GetAmountRequired(slot);
  const bool hasBox = box && box->box() && lastSeenValue >= required, isLocked = !box && !boxes->CanContributeToSlots();
  const bool canClaim = hasBox && boxes->CanBeClaimed(slot, Now());
  inFirstCountdownState = boxes->IsFirstInCountingDownQueue(slot, Now());

  valueLabel->SetLoc(SwayLang::GetTranslator("box-slot-coins").Bind("coins", lastSeenValue).Bind("required", required));
  progressImage->SetValue(
      required > 0 ? std::clamp(static_cast<float>(lastSeenValue) / static_cast<float>(required), 0.0f, 1.0f) : 0);
  ShowBox(hasBox, /*isNew=*/Shows(BoxSlotLook::Empty));
  const bool isIdle = hasBox && !canClaim && !inFirstCountdownState;
  const bool isStuck = (canClaim || (isIdle && !boxes->IsAutoQueueEnabled())) && !boxes->HasContent(slot);
  const std::optional<int> stars = isStuck || isLocked ? StarsForMoreSongs(*campaignSongs) : std::nullopt;
  ShowStarsNeeded(stars);
  const bool needsStars = isStuck && stars;
  const bool waits = isIdle && !needsStars;
  toggleState->SetStateActive(BoxSlotLook::NeedsStars, needsStars);
  toggleState->SetStateActive(BoxSlotLook::Empty, IsFilling(isLocked));
  toggleState->SetStateActive(BoxSlotLook::HasBox, hasBox);
  toggleState->SetStateActive(BoxSlotLook::ShowBoxWatermark, !hasBox);
  toggleState->SetStateActive(BoxSlotLook::Locked, isLocked);
  selectButton->SetInteractable(!isLocked);
  toggleState->SetStateActive(
      BoxSlotLook::CanCountdown, waits && boxes->CanCountdownBegin(slot, Now()) && !homescreenAnimating);
  toggleState->SetStateActive(BoxSlotLook::OtherSlotCountingDown, waits && boxes->AnyActiveSlotCountingDown(Now()));
  toggleState->SetStateActive(BoxSlotLook::CountingDown, hasBox && inFirstCountdownState && !canClaim);
  toggleState->SetStateActive(BoxSlotLook::CanClaim, canClaim && !needsStars && !homescreenAnimating);
  toggleState->SetStateActive(
      BoxSlotLook::VideoAdSpeedUpAvailable, Shows(BoxSlotLook::CountingDown) && OffersAd(box->box()));
  if (Shows(BoxSlotLook::CountingDown)) countdownElement->Initialise(boxes->GetCountdownEndTime(slot));
  rooster->SetAlertRooster(Shows(BoxSlotLook::CanClaim) && boxes->HasContent(slot));
  if (!std::exchange(inClaimState, canClaim) && canClaim) OnBecameClaimable();
}

bool SlotElement::OffersAd(const config::GachaBoxTemplate* box) const {
  return ads->IsReady(VideoAdInProgressType::SpeedupBoxUnlock) && userVideoAds->CanShowCampaignBoxSpeedupAd() &&
         userVideoAds->CampaignBoxSpeedupRequirementsPass(box);
}

void SlotElement::ShowStarsNeeded(std::optional<int> stars) {
  lockedLabel->SetLocalisedText(stars ? MoreSongsText(*stars) : Lang::Tran("box-slot-all-won"));
  if (stars) starsLabel->SetLoc(SwayLang::GetTranslator("box-from-stars").Bind("stars", *stars));
}

void SlotElement::ShowBox(bool hasBox, bool isNew) {
  const vantor::model::GachaBoxTO* box = boxes->GetGachaBox(*slotTemplate);
  ftueBoxIdElement->SetElementId(hasBox ? Concat("campaignbox-boxid-", box->box_id) : "");
  if (!hasBox) return;
  gachaBoxImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(*box)});
  countdownDurationElement->Initialise(box->box()->CampaignBoxCountdownDuration());
  if (!isNew || !ActiveInHierarchy()) return;
  ScaleTo(*currencyFlyToRect, {1, 1, 1}, 0.5f).From(Vec3(1.9f, 1.9f, 1)).Ease(EaseKind::OutBack);
  flakes->Burst(24);
  if (audio) audio->PostEvent("CaseFilled");
}

// No event reports the end of a countdown, so the slot checks it in every frame.
void SlotElement::OnUpdate() {
  if (!slotTemplate) return;
  const config::CampaignGachaBoxSlotTemplate& slot = *slotTemplate;
  const bool hasEnded = !inClaimState && Shows(BoxSlotLook::HasBox) && boxes->CanBeClaimed(slot, Now());
  if (hasEnded || inFirstCountdownState != boxes->IsFirstInCountingDownQueue(slot, Now()))
    controller->RequestVisualsRefresh();
  if (Shows(BoxSlotLook::CountingDown)) UpdateSkipCostState();
  if (Shows(BoxSlotLook::CanClaim)) Wobble();
  if (Shows(BoxSlotLook::CanCountdown) && boxes->CanCountdownBegin(slot, Now()) && boxes->IsAutoQueueEnabled() &&
      !boxes->HasWishlistBoxWithoutEnoughLikes(slot))
    controller->StartSlotCountdown(slotTemplate);
}

void SlotElement::UpdateSkipCostState() {
  const auto price = boxes->GetAmountToSkip(*slotTemplate, Now());
  if (price.IsSuccess() && std::exchange(skipCostShown, price.Amount) != price.Amount)
    skipCostElement->Initialise(price.Currency, price.Amount);
}

void SlotElement::Wobble() {
  untilWobble -= FrameClock::Current().DeltaTime();
  if (untilWobble > 0) return;
  untilWobble = kBetweenWobbles;
  PunchRotation(*currencyFlyToRect, {0, 0, 12}, 0.6f);
}

void SlotElement::OnBecameClaimable() {
  untilWobble = 0;
  auto event = New<logic::VexorAnalyticEvent>("record_box.complete");
  event->Add(Concat("record_box_slot_", slotTemplate->id), boxes->GetGachaBox(*slotTemplate)->box()->idLabel);
  event->Add("record_box_end_time", boxes->GetCountdownEndTime(*slotTemplate).UnixMilliseconds());
  boxes->AddBoxIdsIntoAnalytic(*event, slotTemplate.get());
  analytics->TrackEvent(DynamicEvent(*event));
  runner->StartCoroutine(WaitAndTryFtueDispatchEvent());
}

Task<> SlotElement::WaitAndTryFtueDispatchEvent() {
  while (Owner() && (!ActiveAndEnabled() || uiCanvas->ShowingDialogs() || homescreenAnimating)) co_await NextFrame();
  if (Owner() && inClaimState)
    triggerSignal->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnCampaignBoxReadyToClaim));
}

}  // namespace lumaro
