#include "game/frontend/ads/HomeWidgets.h"

#include "game/frontend/ads/AdTotaliserDialog.h"
#include "game/frontend/ads/BonusCardsOffer.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"

namespace lumaro {

void BonusCardsWidget::OnInjected() {
  button->AddListener({this, &BonusCardsWidget::Pressed});
  offer->Changed.Add({this, [this] { Owner()->SetActive(offer->IsWaitingAtHome()); }});
}

void BonusCardsWidget::TransitionIn() { offer->Refresh(); }

void BonusCardsWidget::Pressed() {
  if (offer->IsWaitingAtHome()) return offer->ShowBonusCardsPopup();
  Logger::LogCh("VideoAds", Concat("The BonusCardsWidget was clicked but not in a happy state CanCollectBonusRewards=",
                                   offer->CanCollectAtHome(), " IsRewardedAdReady:", offer->IsAdReady()));
  Owner()->SetActive(false);
}

void AdTotaliserWidget::OnInjected() {
  adTotaliserWidgetButton->AddListener({this, [this] { screenManager->RequestDialog<AdTotaliserDialog>(); }});
  adTotaliserUpdated->Add({this, [this](const logic::AdTotaliserUpdatedEvent&) { Refresh(); }});
}

void AdTotaliserWidget::Refresh() {
  using enum logic::AdTotaliserSystem::AdTotaliserState;
  const bool isShown = totaliser->ShouldShowAdTotaliser();
  Owner()->SetActive(isShown);
  if (!isShown) return;
  const auto state = totaliser->GetAdTotaliserState();
  const bool isNextAdWaiting = state == Active && totaliser->IsAdOnCooldown();
  widgetState->Setup();
  widgetState->SetStateActive("Active", state == Active && !isNextAdWaiting);
  widgetState->SetStateActive("Cooldown", state == OnCooldown);
  widgetState->SetStateActive("ViewCooldown", isNextAdWaiting);
  if (state == OnCooldown) cooldownTimeElement->InitialiseWithDebugOffset(totaliser->GetAdTotaliserCooldownEndTime());
  if (isNextAdWaiting && viewCooldownTimeElement)
    viewCooldownTimeElement->InitialiseWithDebugOffset(totaliser->GetAdCooldownEndTime());
  if (const config::BeatmapTemplate* song = totaliser->TopRewardBeatmap(); song && state == Active)
    songInfoElement->Setup(*song);
}

}  // namespace lumaro
