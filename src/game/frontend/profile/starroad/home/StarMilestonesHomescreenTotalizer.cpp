#include "game/frontend/profile/starroad/home/StarMilestonesHomescreenTotalizer.h"

#include "game/audio/NoxAudio.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/ProgressBar.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/sounds.h"

namespace lumaro {

using logic::StarMilestoneGroup;

void StarMilestonesHomescreenTotalizer::OnStarted() {
  SetNewValue(GetLastSeenValue());
  progressBarFill->SetValue(progressBarFillBehind->Value());
  hasStarted = true;
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [this](CurrencyHUD* hud) {
         currencyHud = hud;
         if (hud) hud->RegisterTotalizer(this);
       }});
}

void StarMilestonesHomescreenTotalizer::OnDestroyed() {
  if (currencyHud) currencyHud->UnregisterTotalizer(this);
}

int StarMilestonesHomescreenTotalizer::GetLastSeenValue() const { return userCurrencies->GetLastSeenValue(Currency()); }

void StarMilestonesHomescreenTotalizer::SetElementSizes(float widthOfReward, float barWidth) {
  rewardWidth = widthOfReward;
  containerWidth = barWidth > 0 ? barWidth : 1;
  progressBarFillBehind->SetValue(FillFor(Value()));
  if (!timeToUpdateFrontBar) progressBarFill->SetValue(progressBarFillBehind->Value());
}

void StarMilestonesHomescreenTotalizer::SetNewValue(int newValue, CurrencyTotaliserSource source) {
  CurrencyTotalizerElement::SetNewValue(newValue, source);
  UpdateToValue(newValue);
}

void StarMilestonesHomescreenTotalizer::UpdateToValue(int stars) {
  const StarMilestoneGroup* from = starMilestonesSystem->GetVenueGroupForTotalStars(stars);
  progressBarFillBehind->SetValue(FillFor(stars));
  const StarMilestoneGroup* next =
      from ? logic::StarMilestonesSystem::FindNextVenueMilestone(from->NextGroup) : nullptr;
  requiredValueLabel->Owner()->SetActive(next != nullptr);
  if (next) requiredValueLabel->SetText(Concat(next->StarsRequired));

  const Ptr<config::VenueTemplate> venue = from ? from->GetVenueReward()->Venue() : nullptr;
  const bool isNewVenue = std::exchange(lastVenueTemplate, venue) != venue;
  if (!hasStarted) return;
  if (progressBarFill->Value() != progressBarFillBehind->Value())
    timeToUpdateFrontBar = FrameClock::Current().Time() + barFillTimeUntilUpdateSecs;
  updatedEvent->Dispatch({stars, isNewVenue, venue});
}

// The bar contains the rewards, with equal gaps between them. Each gap fills with the stars between its two
// rewards.
float StarMilestonesHomescreenTotalizer::FillFor(int stars) const {
  const StarMilestoneGroup* from = starMilestonesSystem->GetVenueGroupForTotalStars(stars);
  if (!from) return 1;
  const auto stretch = starMilestonesSystem->CalcRewardListBetweenVenues(from->GetVenueReward()->Venue());
  if (!stretch.NextVenueGroup) return 1;

  const auto isPassed = [stars](const StarMilestoneGroup* group) { return group->StarsRequired < stars; };
  const std::size_t passed = std::ranges::count_if(stretch.Groups, isPassed);
  const int gapStart = (passed == 0 ? from : stretch.Groups[passed - 1])->StarsRequired;
  const int gapEnd = (passed < stretch.Groups.size() ? stretch.Groups[passed] : stretch.NextVenueGroup)->StarsRequired;
  const float covered = float(stars - gapStart) / float(std::max(1, gapEnd - gapStart));

  const float count = float(stretch.Groups.size());
  const float reward = rewardWidth / containerWidth;
  const float gap = (1 - count * reward) / (count + 1);
  return covered * gap + float(passed) * (reward + gap) + (covered >= 1 ? barPercentFudgeAmount : 0);
}

void StarMilestonesHomescreenTotalizer::OnUpdate() {
  if (!timeToUpdateFrontBar || FrameClock::Current().Time() < *timeToUpdateFrontBar) return;
  SetFilling(true);
  const float step = barFillSpeed * FrameClock::Current().DeltaTime();
  const float rest = progressBarFillBehind->Value() - progressBarFill->Value();
  if (std::abs(rest) > step) return progressBarFill->SetValue(progressBarFill->Value() + std::copysign(step, rest));
  progressBarFill->SetValue(progressBarFillBehind->Value());
  timeToUpdateFrontBar.reset();
  SetFilling(false);
}

void StarMilestonesHomescreenTotalizer::SetFilling(bool filling) {
  if (std::exchange(isFillingUpBar, filling) == filling) return;
  auto* sound = filling ? gameConfig->Audio->JourneyFillStart() : gameConfig->Audio->JourneyFillEnd();
  if (sound) eventBus->Fire(PostAudioTrigger{sound});
}

}  // namespace lumaro
