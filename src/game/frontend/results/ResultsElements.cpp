#include "game/frontend/results/ResultsElements.h"

#include "engine/tween/Tweens.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/DeveloperSettings.h"
#include "game/frontend/songinfo/grades/GradeElement.h"
#include "game/services/social/SocialEvents.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/JudgementRow.h"
#include "game/ui/widgets/PlayAudioAction.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/song/CacheScoreTypeNames.h"

namespace lumaro {

// ---- Medals

void GradeAchievedResultElement::Setup(const GameResultPlayerData& result) {
  const bool hasMedal = result.PreviousGrade && grading->IsMedalGrade(result.PreviousGrade.get());
  if (state) state->SetStateActive(STATE_HAS_MEDALS, hasMedal);
  SetActiveIfExists(oldGradeElement, hasMedal);
  SetActiveIfExists(newGradeElement, false);
  const bool wasPerfect = result.PreviousScore && result.PreviousScore->normalizedScore >= 1;
  for (const Ref<GradeElement>& element : {mainGradeElement, oldGradeElement})
    if (hasMedal && element) element->Setup(result.PreviousGrade, {}, wasPerfect);
}

void GradeAchievedResultElement::OnNewMedalFlyInReached(const Ptr<config::Grade>& grade, bool isPerfectScore) {
  if (!grading->IsMedalGrade(grade.get())) return;
  const Ref<GradeElement>& beside = newGradeElement ? newGradeElement : oldGradeElement;
  for (const Ref<GradeElement>& element : {mainGradeElement, beside})
    if (element) element->Setup(grade, {}, isPerfectScore);
  SetActiveIfExists(beside, true);
  if (state) state->SetStateActive(STATE_HAS_MEDALS, true);
}

// ---- Hits

static JudgementRow::Kind KindOf(config::ScoreType type) {
  switch (type) {
    case config::ScoreType::APLUS: return JudgementRow::Kind::Radiant;
    case config::ScoreType::A: return JudgementRow::Kind::Bright;
    case config::ScoreType::B: return JudgementRow::Kind::Warm;
    case config::ScoreType::C: return JudgementRow::Kind::Dim;
    default: return JudgementRow::Kind::Miss;
  }
}

void ResultsScoreTypeCountersElement::Setup(const GameResultPlayerData& resultPlayerData) {
  const RhythmGameResult& played = *resultPlayerData.GameResult;
  int all = 0;
  for (const auto& [type, count] : played.ScoreTypeCounts) all += count;
  for (const ScoreTypeAndText& row : elements) {
    const int* count = played.ScoreTypeCounts.Find(row.ScoreType);
    if (row.ScoreDisplay) row.ScoreDisplay->Show(KindOf(row.ScoreType), count ? *count : 0, std::max(all, 1));
    // A count holds early and late hits, so it never has one of the names that say "early" or "late".
    const config::ScoreTypeName* name = scoreTypeNames->GetScoreTypeName(row.ScoreType, /*accurate=*/false);
    if (row.ScoreTitle)
      row.ScoreTitle->SetText(name ? Lang::Tran(row.UseLateName ? name->lateNameLoc() : name->earlyNameLoc()) : "");
  }
  if (BestStreakTxt) BestStreakTxt->SetLoc(played.MaxStreak);
}

// ---- A new high score

void ResultsNewBestElement::OnInjected() {
  if (!friendScoreShareSent) return;
  AutoSignalDetach::Add(*friendScoreShareSent,
                        {this, [this](const FriendScoreShareSent&) { SetActiveIfExists(shareObject, false); }}, *this);
}

void ResultsNewBestElement::Setup(bool newBestScore, bool isPerfect) {
  if (sound) sound->Mute = isPerfect;  // the fanfare of a perfect song begins at the same time
  SetActiveIfExists(shareObject, newBestScore && developerSettings->DebugSettings_EnableScoreShareFeature.Value());
  SetActiveIfExists(bestScoreRoot, newBestScore);
  if (newBestScoreProxyChainStep)
    newBestScoreProxyChainStep->SetProxyStep(newBestScore ? newBestScoreChainStep : nullptr);
}

// ---- Rewards

void CurrencyGainedResultElement::Setup(const GameResultPlayerData& result) {
  Tweens::KillAll(this);
  accumulatedAmount = 0;
  const int gained =
      kind == Kind::Stars ? result.GainedOf(currencies->StarCurrencyDefinition()) : result.SeasonPointsGained;
  SetActiveIfExists(root, gained > 0);
  ShowAmount(0);
}

void CurrencyGainedResultElement::AddCurrency(int amount) {
  accumulatedAmount += amount;
  if (onCurrencyGainedAnim) onCurrencyGainedAnim->PlayFromStart();
  Tweens::KillAll(this);  // the new animation continues from the number that is shown
  ValueTo(Func<int>{this, [this] { return shownAmount; }},
          Callback<int>{this, &CurrencyGainedResultElement::ShowAmount}, accumulatedAmount, tweenDuration)
      .Ease(EaseKind::Linear)
      .Target(this);
}

void CurrencyGainedResultElement::ShowAmount(int amount) {
  shownAmount = amount;
  if (amountLabel) amountLabel->SetText(Concat("+", Lang::Number(amount).ToString()));
}

void ResultsCashRewardElement::OnInjected() {
  AutoSignalDetach::Add(*addCashResultAmount, {this, &ResultsCashRewardElement::Add}, *this);
}

void ResultsCashRewardElement::Setup(const GameResultPlayerData& result) {
  amount = 0;
  Add({.AmountToAdd = result.Gained<logic::CampaignGachaBoxSlotTransactionStep>([](auto&) { return true; })});
  SetActiveIfExists(activeRoot, amount > 0);
  if (showAnimationProxy) showAnimationProxy->SetProxyStep(amount > 0 ? showAnimationStep : nullptr);
}

void ResultsCashRewardElement::Debug_ShowCashReward(int coins) { Add({.AmountToAdd = coins - amount}); }

void ResultsCashRewardElement::Add(const AddCashResultAmount& event) {
  amount += event.AmountToAdd;
  Tweens::KillAll(this);
  if (!event.Tween || tweenDuration <= 0) {
    ShowAmount(amount);
    return;
  }
  const Func<int> shown{this, [this] { return shownAmount; }};
  ValueTo(shown, Callback<int>{this, &ResultsCashRewardElement::ShowAmount}, amount, tweenDuration).Target(this);
}

void ResultsCashRewardElement::ShowAmount(int coins) {
  shownAmount = coins;
  if (cashRewardText)
    cashRewardText->SetText(SwayLang::GetTranslator("songresults-into-box").Bind("amount", coins).ToString());
}

}  // namespace lumaro
