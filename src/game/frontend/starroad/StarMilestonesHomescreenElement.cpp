#include "game/frontend/starroad/StarMilestonesHomescreenElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewards/elements/RewardElement.h"
#include "game/text/SwayLang.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/ProgressBar.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

using logic::StarMilestoneGroup;

// How far the stars have come from one venue to the next, 0 to 1.
static float FillOf(int stars, const StarMilestoneGroup& venue, const StarMilestoneGroup& nextVenue) {
  float legs = 0, covered = 0;
  for (const StarMilestoneGroup* from = &venue; from != &nextVenue; from = from->NextGroup, ++legs)
    covered += std::clamp(
        float(stars - from->StarsRequired) / float(from->NextGroup->StarsRequired - from->StarsRequired), 0.0f, 1.0f);
  return covered / legs;
}

void StarMilestonesHomescreenElement::OnInjected() {
  toScreenButton->AddListener({this, [this] { controller->Show(); }});
  AutoSignalDetach::Add(
      *milestoneClaimed, {this, [this](const StarMilestoneClaimedEvent&) { SetNewValue(Value()); }}, *this);
}

// Not sooner: the picture of a box needs its own services.
void StarMilestonesHomescreenElement::OnStarted() {
  InitialiseCurrencyValue();
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [this](CurrencyHUD* hud) {
         currencyHud = hud;
         hud->RegisterTotalizer(this);
       }});
}

void StarMilestonesHomescreenElement::OnDestroyed() {
  if (currencyHud) currencyHud->UnregisterTotalizer(this);
}

void StarMilestonesHomescreenElement::SetNewValue(int stars, CurrencyTotaliserSource source) {
  CurrencyTotalizerElement::SetNewValue(stars, source);
  const StarMilestoneGroup* venue = starMilestonesSystem->GetVenueGroupForTotalStars(stars);
  const StarMilestoneGroup* next =
      venue ? logic::StarMilestonesSystem::FindNextVenueMilestone(venue->NextGroup) : nullptr;
  const float fill = next ? FillOf(stars, *venue, *next) : 1;
  if (source == CurrencyTotaliserSource::FromAnimation) progressBar->MoveTo(fill);
  else progressBar->SetValue(fill);

  if (!next) starsLabel->SetText(Concat(stars));
  else
    starsLabel->SetText(
        SwayLang::GetTranslator("star-road-stars-and-required")
            .Bind("stars", stars)
            .Bind("required", next->StarsRequired)
            .ToString());
  toScreenButton->EnableAlertRooster(starMilestonesSystem->HasAnyRewardToClaim(stars));
  ShowNextReward(stars);
}

// The box that waits, else the first thing ahead that has a picture.
void StarMilestonesHomescreenElement::ShowNextReward(int stars) {
  const config::StarMilestoneTemplate* shown = starMilestonesSystem->GetFirstClaimableMilestone(stars);
  for (const StarMilestoneGroup& group : starMilestonesSystem->MilestoneGroups())
    for (const config::StarMilestoneTemplate* milestone : group.Milestones)
      if (!shown && group.StarsRequired > stars && milestone->reward &&
          !As<config::VenueRewardTemplate>(milestone->reward))
        shown = milestone;
  rewardElement->Owner()->SetActive(shown != nullptr);
  if (shown) rewardElement->Setup(shown->reward.get());
}

void StarMilestonesHomescreenElement::StartCurrencyChange() {
  if (auto* sound = gameConfig->Audio->JourneyFillStart()) eventBus->Fire(PostAudioTrigger{sound});
}

void StarMilestonesHomescreenElement::EndCurrencyChange() {
  if (auto* sound = gameConfig->Audio->JourneyFillEnd()) eventBus->Fire(PostAudioTrigger{sound});
}

}  // namespace lumaro
