#include "game/frontend/results/ResultsScoreRadialElement.h"

#include <numbers>

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/ui/motion/custom/NumberCustomActions.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Dial.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/utilities/MathUtils.h"
#include "model/config/interface.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

static int RankOnDial(const config::Grade* grade) { return grade ? grade->rank : 0; }
static float FractionOf(const config::Grade* grade) { return grade ? grade->radialScoreDisplayFraction : 0; }

void ResultsScoreRadialElement::OnInjected() {
  SetActiveIfExists(starCheckpointPrefab, false);
  SetActiveIfExists(medalCheckpointPrefab, false);
  SetActiveIfExists(currencyCheckpointPrefab, false);
  SetActiveIfExists(checkpointTemplate, false);
  SetActiveIfExists(opponentCheckpoint, false);
  SetActiveIfExists(starGradeEndDestinationPrefab, false);
  if (scoreFillAction)
    scoreFillAction->OnFractionChanged.Add(this, &ResultsScoreRadialElement::OnScoreFillValueChanged);
  if (waitForMedalFlyInStep) waitForMedalFlyInStep->ActionCall = {this, &ResultsScoreRadialElement::WaitForMedalFlyIn};
}

// ---- Setting up a play

void ResultsScoreRadialElement::Setup(const Ref<GameResultPlayerData>& play) {
  result = play;
  Clear();
  SetActiveIfExists(retryIndicator, result->Setup().CanRetry());
  const config::BeatmapTemplate& beatmap = result->Beatmap();
  const config::BeatmapVariantType type = logic::GetBeatmapType(&beatmap);
  grades = grading->GetSortedGradesAscending(type);
  difficulty = logic::GetDifficulty(&beatmap);
  // A tutorial earns no grade.
  const bool isTutorial = logic::IsTutorial(&beatmap);
  highestGrade = isTutorial ? nullptr : grading->GetGradeData(*result->Score, beatmap).CurrentGrade;

  const config::Grade* lastStarGrade = grading->FindHighestStarGrade(type);
  canShowMedals =
      std::max(RankOnDial(result->PreviousGrade.get()), RankOnDial(highestGrade.get())) >= RankOnDial(lastStarGrade);
  positionMultiplier = canShowMedals || FractionOf(lastStarGrade) <= 0 ? 1 : 1 / FractionOf(lastStarGrade);
  SetupFill();
  if (!isTutorial) AddGrades();
  // "Unlit" is the name of a play without a grade. It must not appear while the first grade is on its way.
  if (gradeLine) gradeLine->SetAlpha(highestGrade ? 0 : 1);
  ShowBestScore();
  ShowNextGrade();
}

void ResultsScoreRadialElement::Clear() {
  for (const GradeAndFractionToDisplay& display : std::exchange(radialDisplayElements, {}))
    if (display.Owner) display.ProgressElement->Destroy();
  for (const Ref<RectTransform>& spot : std::exchange(starGradeEndDestinations, {})) Destroy(spot->Owner());
  if (reachedGrade) reachedGrade->Setup(nullptr);
  SetActiveIfExists(perfectPraise, false);
  if (dial) dial->SetMarks({});
  waitingForMedalFlyInToFinish = false;
}

void ResultsScoreRadialElement::SetupFill() {
  // Rounding must not end the fill just below a grade that has been reached.
  const float end = std::max(
      ConvertNormalisedScoreToRadialFraction(static_cast<float>(result->Score->normalizedScore)),
      FractionOf(highestGrade.get()));
  if (scoreFillAction) scoreFillAction->Setup(0, positionMultiplier * end);
  const float seconds = std::clamp(
      static_cast<float>(result->Score->absoluteScore) / scoreToDurationFactor, scoreDurationMinTime,
      scoreDurationMaxTime);
  if (scoreFillStep) scoreFillStep->SetPlaybackSpeed(1 / seconds);
  lastRadialProgress = -1;
}

bool ResultsScoreRadialElement::IsNew(const config::Grade& grade) const {
  const bool isFirstPerfect =
      result->IsPerfect() && &grade == highestGrade.get() && result->PreviousScore &&
      result->PreviousScore->normalizedScore < 1;
  return RankOnDial(result->PreviousGrade.get()) < grade.rank || isFirstPerfect;
}

void ResultsScoreRadialElement::AddGrades() {
  std::vector<float> marks;
  int seasonPointsShown = 0;
  for (config::Grade* grade : grades) {
    if (grading->IsMedalGrade(grade) && !canShowMedals) continue;
    marks.push_back(positionMultiplier * FractionOf(grade));
    AddGrade(grade, seasonPointsShown);
  }
  if (dial) dial->SetMarks(std::move(marks));
}

void ResultsScoreRadialElement::AddGrade(const Ptr<config::Grade>& grade, int& seasonPointsShown) {
  const float at = FractionOf(grade.get());
  const bool isNew = IsNew(*grade), isMedal = grading->IsMedalGrade(grade.get()), isHighest = grade == highestGrade;
  const int seasonPoints = AddSeasonPoints(*grade, isNew, seasonPointsShown);
  seasonPointsShown += seasonPoints;
  if (isNew || seasonPoints > 0)
    if (auto* notch = Place(checkpointTemplate, at, notchCheckpointDistanceFromCenter)) AddProgressElement(*notch, at);

  auto* badge = Place(isMedal ? medalCheckpointPrefab : starCheckpointPrefab, at, gradeCheckpointDistanceFromCenter);
  if (!badge) return;
  using Badge = ResultsScoreRadialGradeElement;
  Badge::Display display{
      .Grade = grade,
      .Difficulty = difficulty,
      .Type = isNew ? Badge::GradeAchievedType::New : Badge::GradeAchievedType::PreviouslyAchieved};
  display.IsPerfectScore = isHighest && result->IsPerfect();
  if (result->DeluxeSongNowAvailableInGachaBox && grade == deluxeBeatmaps->GradeToAddSongToBox())
    display.DeluxeSong = result->Beatmap().Song();
  if (!isMedal) display.Destination = AddStarDestination();
  else if (grade->rank <= RankOnDial(highestGrade.get())) display.Destination = medalGradeDestination;
  badge->Setup(display, {this, &ResultsScoreRadialElement::OnRadialElementHitTargetDestination});
  if (isHighest && badge->WillFly()) waitingForMedalFlyInToFinish = true;
  if (display.DeluxeSong && hideDeluxeMedalAnimationProxy)
    hideDeluxeMedalAnimationProxy->SetProxyStep(badge->HideDeluxeMedalAnimation());
  AddProgressElement(*badge, at);
}

Ref<RectTransform> ResultsScoreRadialElement::AddStarDestination() {
  Ref<RectTransform> spot = Instantiate(*starGradeEndDestinationPrefab, starGradeEndDestinationPrefab->Parent());
  spot->Owner()->SetActive(true);
  starGradeEndDestinations.push_back(spot);
  return spot;
}

// Returns the season points for this grade and all lower grades. A song shuffle event multiplies them.
int ResultsScoreRadialElement::SeasonPointsFor(const config::Grade& grade) const {
  const int points = seasons->GetPointsPayoutForSongDifficultyAndGrade(difficulty.get(), &grade);
  const auto* shuffle = gameConfig->LiveOpsEventSettings ? gameConfig->LiveOpsEventSettings->shuffleEvt.get() : nullptr;
  if (!shuffle || !As<liveopseventconfig::LiveOpsSongShuffleEventTemplate>(result->Setup().AssociatedLiveOpsEvent))
    return points;
  for (const config::DifficultyAndFloat& multiplier : shuffle->pointMultiplierByDifficulties)
    if (multiplier.Difficulty() == difficulty.get())
      return static_cast<int>(static_cast<float>(points) * multiplier.Value);
  return points;
}

// Adds the season points of one grade. All grades together show exactly what the play has earned.
int ResultsScoreRadialElement::AddSeasonPoints(const config::Grade& grade, bool isNew, int alreadyShown) {
  if (!seasons->ActiveSeason()) return 0;
  const int earned = result->SeasonPointsGained;
  // The last grade also gets the remainder from rounding.
  const int upToHere = &grade == result->Grade.get() ? earned : std::min(SeasonPointsFor(grade), earned);
  const int points = upToHere - alreadyShown;
  if (points <= 0) return 0;
  auto* pile = Place(currencyCheckpointPrefab, FractionOf(&grade), currencyCheckpointDistanceFromCenter);
  if (!pile) return 0;
  pile->Setup(seasons->SeasonPointsCurrency(), points, /*hideUntilCollected=*/isNew);
  AddProgressElement(*pile, FractionOf(&grade));
  return points;
}

void ResultsScoreRadialElement::ShowBestScore() {
  if (!bestScoreMarkerElement) return;
  const bool hasBest =
      result->PreviousScore && result->PreviousScore->absoluteScore > 0 && !logic::IsTutorial(&result->Beatmap());
  bestScoreMarkerElement->Owner()->SetActive(hasBest);
  if (showBestScoreMarkerProxyStep)
    showBestScoreMarkerProxyStep->SetProxyStep(hasBest ? showBestScoreMarkerStep : nullptr);
  if (!hasBest) return;
  const float at = ConvertNormalisedScoreToRadialFraction(static_cast<float>(result->PreviousScore->normalizedScore));
  bestScoreMarkerElement->Setup(
      /*left=*/result->PreviousScore->normalizedScore < 0.5, result->PreviousScore->absoluteScore);
  PositionAroundRadial(*As<RectTransform>(bestScoreMarkerElement->Placement()), at, distanceFromCenterRefrenceSize,
                       notchCheckpointDistanceFromCenter);
  AddProgressElement(*bestScoreMarkerElement, at);
}

// Marks the next grade: the first one that the player has never reached.
void ResultsScoreRadialElement::ShowNextGrade() {
  if (!toNextGradeDisplay) return;
  const int best = std::max(RankOnDial(result->PreviousGrade.get()), RankOnDial(highestGrade.get()));
  auto next = std::ranges::find_if(grades, [&](const config::Grade* grade) {
    return grade->rank > best && (canShowMedals || !grading->IsMedalGrade(grade));
  });
  const bool isShown =
      next != grades.end() && userBeatmaps->IsOwned(&result->Beatmap()) && !logic::IsTutorial(&result->Beatmap());
  toNextGradeDisplay->SetShown(isShown);
  if (toNextGradeProxyStep) toNextGradeProxyStep->SetProxyStep(isShown ? toNextGradeStep : nullptr);
  if (!isShown) return;
  toNextGradeDisplay->SetupForGrade(**next, difficulty.get());
  PositionAroundRadial(*As<RectTransform>(toNextGradeDisplay->Placement()), FractionOf(*next),
                       distanceFromCenterRefrenceSize, gradeCheckpointDistanceFromCenter);
}

// ---- Positions on the dial

template <class T>
T* ResultsScoreRadialElement::Place(const Ref<T>& prefab, float displayFraction, float distance) {
  if (!prefab) return nullptr;
  T* placed = engineFactory->InstantiateFromPrefab(prefab, gradeCheckpointContainer);
  PositionAroundRadial(
      *As<RectTransform>(placed->Placement()), displayFraction, distanceFromCenterRefrenceSize, distance);
  placed->Owner()->SetActive(true);
  return placed;
}

void ResultsScoreRadialElement::PlaceElementOnRadial(Component& element, int absoluteScore, float distanceFromCenter) {
  auto* progress = dynamic_cast<iResultsScoreRadialProgressElement*>(&element);
  const auto score =
      logic::BeatmapScoreExtensions::CreateFromAbsoluteScore(absoluteScore, difficulty.get(), *gameConfig);
  const float at = ConvertNormalisedScoreToRadialFraction(static_cast<float>(score->normalizedScore));
  if (progress) radialDisplayElements.push_back({positionMultiplier * at, &element, progress});
  PositionAroundRadial(*As<RectTransform>(element.Placement()), at, distanceFromCenterRefrenceSize, distanceFromCenter);
}

float ResultsScoreRadialElement::ConvertNormalisedScoreToRadialFraction(float normalizedScore) const {
  float requiredBelow = 0, fractionBelow = 0;
  for (const config::Grade* grade : grades) {
    const float required = grading->RequiredScoreFraction(grade, difficulty.get()).value_or(0);
    if (normalizedScore < required)
      return logic::MathUtils::Interpclamp(fractionBelow, FractionOf(grade), normalizedScore, requiredBelow, required);
    requiredBelow = required;
    fractionBelow = FractionOf(grade);
  }
  return logic::MathUtils::Interpclamp(fractionBelow, 1.0f, normalizedScore, requiredBelow, 1.0f);
}

void ResultsScoreRadialElement::PositionAroundRadial(
    RectTransform& rect, float displayFraction, float distanceRefrenceSize, float distanceFromCenter) const {
  if (!distanceFromCenterRefrenceRect) return;
  const float onArc = std::clamp(positionMultiplier * displayFraction, 0.0f, 1.0f);
  const float degrees = checkpointRotationStart + (checkpointRotationEnd - checkpointRotationStart) * onArc + 90;
  const core::Rect dialRect = distanceFromCenterRefrenceRect->Rect();
  const float radius = distanceFromCenter / distanceRefrenceSize * std::min(dialRect.width, dialRect.height);
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  rect.SetAnchoredPosition(Vec2{std::cos(angle), std::sin(angle)} * radius);
}

// ---- Filling the dial

void ResultsScoreRadialElement::OnScoreFillValueChanged(float fillAmount) {
  if (dial) dial->SetValue(fillAmount);
  const float before = std::exchange(lastRadialProgress, fillAmount);
  for (const GradeAndFractionToDisplay& display : std::vector(radialDisplayElements))
    if (display.Owner && display.FillAmount <= fillAmount && display.FillAmount > before)
      display.ProgressElement->ProgressHit();
}

// Shows a grade with its name, its drawing and its stars. The highest one also has a sound.
void ResultsScoreRadialElement::ShowGrade(const Ptr<config::Grade>& reached) {
  if (!reachedGrade || reached->rank <= RankOnDial(reachedGrade->Grade().get())) return;
  const int starsBefore = std::max(
      reachedGrade->Grade() ? reachedGrade->Grade()->starsForAchievingGrade : 0,
      result->PreviousGrade ? result->PreviousGrade->starsForAchievingGrade : 0);
  reachedGrade->Setup(reached);
  if (gradeLine) gradeLine->SetAlpha(1);
  PunchScale(*reachedGrade->Placement(), {0.1f, 0.1f, 0}, 0.25f, 4, 0).Target(reachedGrade);
  const bool isHighest = reached == highestGrade;
  const bool isPerfect = isHighest && result->IsPerfect() && gameConfig->FrontEndConfig;
  const noxaudio::AudioEvent* perfectSound =
      isPerfect ? gameConfig->FrontEndConfig->perfectGradeRewardAudio() : nullptr;
  if (isHighest) noxAudio->PostAudioEvent(perfectSound ? perfectSound : reached->rewardedAudioEvent());
  if (isPerfect && perfectPraise && result->Continues == 0) {
    perfectPraise->SetActive(true);
    PunchScale(*perfectPraise->Transform(), {0.2f, 0.2f, 0}, 0.5f, 4, 0).Target(perfectPraise);
    perfectFlakes->Burst(160);
  }
  if (starsGained && reached->starsForAchievingGrade > starsBefore)
    starsGained->AddCurrency(reached->starsForAchievingGrade - starsBefore);
}

void ResultsScoreRadialElement::OnRadialElementHitTargetDestination(ResultsScoreRadialGradeElement* badge) {
  ShowGrade(badge->Grade());
  if (badge->Grade() != highestGrade) return;
  if (gradesElement) gradesElement->OnNewMedalFlyInReached(badge->Grade(), result->IsPerfect());
  waitingForMedalFlyInToFinish = false;
}

Task<> ResultsScoreRadialElement::WaitForMedalFlyIn() {
  while (waitingForMedalFlyInToFinish) co_await NextFrame();
}

}  // namespace lumaro
