#include "game/frontend/home/SongEndIntro.h"

#include "core/tasks/Completes.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/songinfo/SongBestScoreElement.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/FlyingCurrenciesAnimator.h"
#include "game/ui/input/AnyTouch.h"
#include "game/ui/motion/FlowMotion.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/sounds.h"

namespace lumaro {

using logic::RewardSource;
using Sounds = config::AudioTemplate;

// ---- What there is to show

void SongEndIntro::SetupFullAnimationIntro() {
  SortCurrencySteps();
  FindNewMedal();
  const int totalStars = logic::BeatmapTOExtensions::GetTotalStarsAchieved(model->CurrentBeatmapTO());
  if (newMedal) bestScoreElement->AwaitAward(newMedal->before.get());
  SetupTotalStarAudio(totalStars);
  const bool hasRewards = newMedal || !starSteps.empty() || !boxCoinSteps.empty() || !otherCurrencySteps.empty();
  othersWait = hasRewards && animateEverythingElseIn;
  if (!othersWait) return;
  animateEverythingElseIn->Create();
  animateEverythingElseIn->Prepare();
}

void SongEndIntro::SortCurrencySteps() {
  starSteps = boxCoinSteps = otherCurrencySteps = {};
  for (auto* step : transactions->GetUnseenSteps<logic::CurrencyTransactionStep>(RewardSource::SongEnd)) {
    if (step->Currency() == gameConfig->CommonCurrencies->StarsCurrency()) starSteps.push_back(step);
    else if (boxes->IsCurrencyForCampaignGachaBoxes(step->Currency())) boxCoinSteps.push_back(step);
    else otherCurrencySteps.push_back(step);
  }
}

// The player can have played several songs, and this song several times, since the home screen was open.
void SongEndIntro::FindNewMedal() {
  newMedal.reset();
  const auto steps = Held(transactions->GetUnseenSteps<logic::GradeAchievedTransactionStep>(RewardSource::SongEnd));
  for (const auto& step : steps) {
    if (step->BeatmapTemplate() != model->CurrentBeatmapTemplate().get()) continue;
    if (!newMedal) newMedal = Medal{.before = step->GradeBefore(), .after = model->Grade()};
    newMedal->isPerfect |= step->IsPerfectGrade();
  }
  rewarder->SendTransactionStepsSeenAudit(steps);
}

int SongEndIntro::NewStars() const {
  auto starsOf = [](const Ptr<config::Grade>& grade) { return grade ? grade->starsForAchievingGrade : 0; };
  return newMedal ? starsOf(newMedal->after) - starsOf(newMedal->before) : 0;
}

// Sets the audio triggers for the stars. They depend on the number of all stars and of new stars.
void SongEndIntro::SetupTotalStarAudio(int totalStars) {
  constexpr std::array kTargets{
      &Sounds::TargetStars0, &Sounds::TargetStars1, &Sounds::TargetStars2,
      &Sounds::TargetStars3, &Sounds::TargetStars4, &Sounds::TargetStars5};
  constexpr std::array kNews{
      &Sounds::NewStars0, &Sounds::NewStars1, &Sounds::NewStars2,
      &Sounds::NewStars3, &Sounds::NewStars4, &Sounds::NewStars5};
  for (auto sound : {kTargets[std::clamp(totalStars, 0, 5)], kNews[std::clamp(NewStars(), 0, 5)]})
    if (noxaudio::AudioTrigger* trigger = (*gameConfig->Audio.*sound)()) eventBus->Fire(PostAudioTrigger{trigger});
}

// ---- Showing it

Task<> SongEndIntro::Play(Ref<PlaySongScreen> screen) {
  isPlaying = true;
  co_await AnimateStarsToSongElement();
  co_await ShowNewMedal();
  const Ref<CurrencyHUD> bar = screen->CurrencyHud();
  const TaskHandle together[] = {
      coroutineRunner->StartCoroutine(FlyIntoBar(bar, starSteps, bestScoreElement->StarSource())),
      coroutineRunner->StartCoroutine(FlyIntoBar(bar, otherCurrencySteps, screen->CurrencyRewardSourceRect())),
      coroutineRunner->StartCoroutine(ShowAddonRewards(screen))};
  for (const TaskHandle& shown : together) co_await shown;

  // The box slots have already animated these coins.
  rewarder->SendTransactionStepsSeenAudit(boxCoinSteps);
  if (!boxCoinSteps.empty()) bar->UpdateCurrencyToLastSeenValue(boxCoinSteps[0]->Currency());
  flyingCurrencies->ResetSpeedMultiplier();
  isPlaying = false;
  if (std::exchange(othersWait, false)) animateEverythingElseIn->PlayFromStart();
}

void SongEndIntro::OnDisabled() {
  if (std::exchange(othersWait, false)) animateEverythingElseIn->Clean();
}

void SongEndIntro::OnUpdate() {
  if (!isPlaying || !AnyTouch::IsDown()) return;
  flyingCurrencies->SetSpeedMultiplier(hurriedSpeed);
  if (starsInFlight)
    starsInFlight->Skip(BaseChainStep::SkipOverrideSettings{BaseChainStep::SkipType::FastForward, hurriedSpeed});
}

Task<> SongEndIntro::AnimateStarsToSongElement() {
  const int newStars = NewStars();
  if (newStars < 1) co_return;
  const int starsBefore = newMedal->after->starsForAchievingGrade - newStars;
  Completion<> landed;
  starsInFlight = flyingCurrencies->AnimateCurrency(
      {.FlyingCurrencyDefinition = gameConfig->Audio->StarsFlyToSongFlyingCurrency(),
       .Source = starsSource,
       .Destination = bestScoreElement->StarSource(),
       .OnElementFlightEnded =
           {this,
            [this, starsBefore](int count, float) { bestScoreElement->TemporarilyShowStarCount(starsBefore + count); }},
       .OnComplete = Completes(landed),
       .ElementCountOverride = newStars});
  co_await landed;
  starsInFlight = nullptr;
  if (newMedal->isPerfect) co_return;  // the fanfare of the perfect medal follows at once
  if (noxaudio::AudioTrigger* sound = gameConfig->Audio->StarsFinishAwardingToSong())
    eventBus->Fire(PostAudioTrigger{sound});
}

Task<> SongEndIntro::ShowNewMedal() {
  if (!newMedal) co_return;
  const config::Grade& grade = *newMedal->after;
  coroutineRunner->StartCoroutine(RunMedalPercentageUpdater(medalFlightSeconds));
  if (auto* flock = grade.flyingCurrenciesToMainMenuHolder()
                        ? grade.flyingCurrenciesToMainMenuHolder()
                        : grade.flyingCurrenciesToHolder()) {
    Completion<> landed;
    flyingCurrencies->AnimateCurrency(
        {.FlyingCurrencyDefinition = flock,
         .Source = starsSource,
         .Destination = bestScoreElement->StarSource(),
         .OnComplete = Completes(landed)});
    co_await landed;
  }
  noxaudio::AudioEvent* perfect = newMedal->isPerfect ? gameConfig->FrontEndConfig->perfectGradeRewardAudio() : nullptr;
  if (noxaudio::AudioEvent* sound = perfect ? perfect : grade.rewardedAudioEvent())
    eventBus->Fire(PostAudioEvent{sound});
  bestScoreElement->Award(&grade, newMedal->isPerfect);
}

Task<> SongEndIntro::RunMedalPercentageUpdater(float duration) {
  const auto& parameter = gameConfig->Audio->RTPCCurrencyMedalFlockSeqPercent;
  if (!parameter) co_return;
  for (float elapsed = 0; elapsed < duration; elapsed += FrameClock::Current().DeltaTime()) {
    eventBus->Fire(PostAudioRTPC{parameter, elapsed / duration, {}});
    co_await NextFrame();
  }
  eventBus->Fire(PostAudioRTPC{parameter, 1, {}});
}

Task<> SongEndIntro::ShowAddonRewards(Ref<PlaySongScreen> screen) {
  for (const Ref<AbstractPlaySongScreenAddon>& addon : screen->Addons()) co_await addon->ShowRewards(screen);
}

Task<> SongEndIntro::FlyIntoBar(Ref<CurrencyHUD> bar, CurrencySteps steps, Ref<RectTransform> from) {
  std::vector<Completion<>> flights(steps.size());
  for (std::size_t i = 0; i < steps.size(); ++i)
    bar->UpdateCurrency(steps[i], {.from = from, .onComplete = Completes(flights[i])});
  for (const Completion<>& landed : flights) co_await landed;
  rewarder->SendTransactionStepsSeenAudit(steps);
}

}  // namespace lumaro
