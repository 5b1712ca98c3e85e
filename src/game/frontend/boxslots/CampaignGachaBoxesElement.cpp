#include "game/frontend/boxslots/CampaignGachaBoxesElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/boxslots/CampaignGachaBoxSlotElement.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro {

using Slots = CampaignGachaBoxesElement;

void Slots::OnInjected() {
  for (const vantor::model::CampaignGachaBoxSlotTO& slot : campaignGachaBoxesSystem->GetActiveSlots()) {
    if (!slot.template_()) continue;
    auto* element = engineFactory->InstantiateFromPrefab(slotPrefab, slotPrefab->Placement()->Parent());
    element->Setup(slot.template_());
    element->Owner()->SetActive(true);
    slotElements.push_back(element);
  }
  Owner()->SetActive(!slotElements.empty());
  AutoSignalDetach::Add(*visualsRefreshListener, {this, &Slots::HandleVisualsRefreshRequest}, *this);
  AutoSignalDetach::Add(
      *animationStart, {this, [this](const PlaySongScreenAnimationStart&) { SetHomescreenAnimating(true); }}, *this);
  AutoSignalDetach::Add(
      *animationEnd, {this, [this](const PlaySongScreenAnimationEnd&) { SetHomescreenAnimating(false); }}, *this);
}

CampaignGachaBoxSlotElement* Slots::ElementOf(const Slot& slot) const {
  const auto found =
      std::ranges::find_if(slotElements, [&](const auto& element) { return element->SlotTemplate() == slot; });
  return found == slotElements.end() ? nullptr : found->get();
}

RectTransform* Slots::GetFlyToPosition(const Slot& slot) const {
  return ElementOf(slot) ? ElementOf(slot)->CurrencyFlyToRect().get() : nullptr;
}

void Slots::RefreshValues() {
  for (const auto& element : slotElements)
    element->SetNewValue(campaignGachaBoxesSystem->GetLastSeenAmount(*element->SlotTemplate()));
}

// While coins fly into a slot, the animation sets the number of coins that the slot shows.
void Slots::HandleVisualsRefreshRequest(const logic::RefreshCampaignGachaBoxVisuals&) {
  for (const auto& element : slotElements) {
    if (homescreenAnimating && campaignGachaBoxesSystem->HasUnseenTransactions(*element->SlotTemplate()))
      element->Refresh();
    else element->SetNewValue(campaignGachaBoxesSystem->GetCurrentAmount(*element->SlotTemplate()));
  }
}

void Slots::SetHomescreenAnimating(bool animating) {
  homescreenAnimating = animating;
  for (const auto& element : slotElements) element->SetHomescreenAnimating(animating);
}

Task<> Slots::ShowRewards(Ref<PlaySongScreen> playSongScreen) {
  return ShowCampaignBoxSlotRewards(playSongScreen->CurrencyRewardSourceRect());
}

Task<> Slots::ShowCampaignBoxSlotRewards(Ref<RectTransform> currencyRewardSourceRect) {
  struct Gain {
    int before, after;
  };
  OrderedMap<CampaignGachaBoxSlotElement*, Gain> gains;
  for (const auto* step :
       userTransactions->GetUnseenSteps<logic::CampaignGachaBoxSlotTransactionStep>(logic::RewardSource::SongEnd)) {
    CampaignGachaBoxSlotElement* element = ElementOf(step->SlotTemplate());
    if (!element) continue;
    gains.TryAdd(element, {step->AmountBefore(), 0});
    gains.at(element).after = step->AmountAfter();
  }
  if (gains.empty()) co_return;
  co_await LetTutorialSpeak();

  std::vector<Completion<>> flights;
  for (const auto& [element, gain] : gains) {
    const float delay = delayBetweenAnimatingCurrencyRewards * static_cast<float>(flights.size());
    flights.push_back(FlyCoins(currencyRewardSourceRect, element, gain.before, gain.after, delay));
  }
  for (const Completion<>& landed : flights) co_await landed;
}

Task<> Slots::LetTutorialSpeak() {
  const FtueTriggerEvent event(FtueTriggerEventType::OnBeforeCashFlyInToRecordBox, /*requiresOutputResult=*/true);
  triggerDispatcher->Dispatch(event);
  if (event.ResultOutput->ActionCoroutine().Done()) co_return;
  const LiftedInteractionLock lifted(interactionLocker);
  co_await event.ResultOutput->ActionCoroutine();
}

Completion<> Slots::FlyCoins(const Ref<RectTransform>& from, const Ref<CampaignGachaBoxSlotElement>& to, int before,
                             int after, float delay) {
  Completion<> landed;
  const auto onCoinLanded = [=](int, float fraction) {
    to->SetNewValue(static_cast<int>(std::nearbyint(std::lerp(before, after, std::clamp(fraction, 0.0f, 1.0f)))));
  };
  const auto onComplete = [=]() mutable {
    to->SetNewValue(after);
    landed.Set();
  };
  flyingCurrencies->AnimateCurrency(
      {.FlyingCurrencyDefinition =
           campaignGachaBoxesSystem->CurrencyForCampaignGachaBoxes()->flyingCurrenciesMediumPile(),
       .Source = from,
       .Destination = to->CurrencyFlyToRect(),
       .Delay = delay,
       .OnElementFlightEnded = {this, onCoinLanded},
       .OnComplete = {this, onComplete},
       .TakesTurns = true});
  return landed;
}

}  // namespace lumaro
