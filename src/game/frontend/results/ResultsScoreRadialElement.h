#pragma once
#include "game/frontend/results/GameResultPlayerData.h"
#include "game/frontend/results/ResultsRadialElements.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/motion/chain/MotionChainStep.h"
#include "logic/campaign/grades/GradingSystem.h"

namespace lumaro::logic {
class DeluxeBeatmaps;
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class Dial;
class EngineFactory;
class ImageFillCustomAction;
class NoxAudio;
class PaperFlakes;

// The score dial of the results screen. Its ring fills up to the score, and informs each element that it passes:
// grades, season points, the previous high score. Each grade has a fixed position (its display fraction), and scores
// lie between the grades. Players who have not reached the highest star grade see no medal grades: then the star grades
// use the complete arc.
class ResultsScoreRadialElement final : public Component {
 public:
  void Setup(const Ref<GameResultPlayerData>& result);
  // Places another feature's element at a score. `distanceFromCenter` is measured in units of
  // distanceFromCenterRefrenceSize.
  void PlaceElementOnRadial(Component& element, int absoluteScore, float distanceFromCenter);
  float ConvertNormalisedScoreToRadialFraction(float normalizedScore) const;  // returns 0 to 1
  void PositionAroundRadial(RectTransform& rect, float displayFraction, float distanceRefrenceSize,
                            float distanceFromCenter) const;
  void OnInjected() override;

 private:
  // An element on the dial, and the fill amount at which it is reached.
  struct GradeAndFractionToDisplay {
    float FillAmount = 0;
    Ref<Component> Owner;
    iResultsScoreRadialProgressElement* ProgressElement = nullptr;
  };

  void Clear();
  void SetupFill();
  void AddGrades();
  void AddGrade(const Ptr<config::Grade>& grade, int& seasonPointsShown);
  int AddSeasonPoints(const config::Grade& grade, bool isNew, int alreadyShown);
  Ref<RectTransform> AddStarDestination();
  int SeasonPointsFor(const config::Grade& grade) const;
  void ShowBestScore();
  void ShowNextGrade();
  bool IsNew(const config::Grade& grade) const;
  template <class T> T* Place(const Ref<T>& prefab, float displayFraction, float distance);
  template <class T> void AddProgressElement(T& element, float displayFraction) {
    radialDisplayElements.push_back({positionMultiplier * displayFraction, &element, &element});
  }

  void OnScoreFillValueChanged(float fillAmount);
  void ShowGrade(const Ptr<config::Grade>& reached);
  void OnRadialElementHitTargetDestination(ResultsScoreRadialGradeElement* badge);
  Task<> WaitForMedalFlyIn();

  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<NoxAudio> noxAudio;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::GradingSystem> grading;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserSeasons> seasons;

  float checkpointRotationStart = 143, checkpointRotationEnd = -143;  // degrees; 0 is at the top
  float scoreToDurationFactor = 10000;                                // points per second
  float scoreDurationMinTime = 0.5f, scoreDurationMaxTime = 3;        // seconds
  Ref<RectTransform> distanceFromCenterRefrenceRect;
  float distanceFromCenterRefrenceSize = 250;  // the dial's width in the units of all distances
  float gradeCheckpointDistanceFromCenter = 280, currencyCheckpointDistanceFromCenter = 320,
        notchCheckpointDistanceFromCenter = 240;

  Ref<Dial> dial;
  Ref<GradeElement> reachedGrade;  // the highest grade whose drawing has arrived
  Ref<CanvasGroup> gradeLine;      // shows its name
  Ref<SceneObject> perfectPraise;  // shown when a perfect score reaches its grade
  Ref<PaperFlakes> perfectFlakes;
  Ref<SceneObject> retryIndicator;
  Ref<ImageFillCustomAction> scoreFillAction;
  Ref<MotionChainStep> scoreFillStep;
  Ref<Transform> gradeCheckpointContainer;
  Ref<ResultsScoreRadialGradeElement> starCheckpointPrefab, medalCheckpointPrefab;
  Ref<ResultsScoreRadialCurrencyGroupElement> currencyCheckpointPrefab;
  Ref<ResultsScoreRadialNotchElement> checkpointTemplate;
  Ref<CurrencyGainedResultElement> starsGained;
  Ref<GradeAchievedResultElement> gradesElement;
  Ref<ResultsScoreRadialOpponentElement> opponentCheckpoint;
  Ref<RectTransform> starGradeEndDestinationPrefab, medalGradeDestination;  // where the badges fly to
  Ref<CoroutineChainStep> waitForMedalFlyInStep;
  Ref<ProxyChainStep> hideDeluxeMedalAnimationProxy;
  Ref<ResultsNextScoreRequiredElement> toNextGradeDisplay;
  Ref<ResultsBestScoreMarkerElement> bestScoreMarkerElement;
  // Steps that are used only if the next grade or the best score is shown.
  Ref<ProxyChainStep> toNextGradeProxyStep, showBestScoreMarkerProxyStep;
  Ref<BaseChainStep> toNextGradeStep, showBestScoreMarkerStep;

  Ref<GameResultPlayerData> result;
  logic::GradingSystem::Grades grades;  // the grades for this kind of beatmap, the lowest first
  Ptr<config::SongDifficulty> difficulty;
  Ptr<config::Grade> highestGrade;  // the highest grade of this play
  std::vector<GradeAndFractionToDisplay> radialDisplayElements;
  std::vector<Ref<RectTransform>> starGradeEndDestinations;
  float positionMultiplier = 1;  // converts a display fraction to a position on the arc
  float lastRadialProgress = -1;
  bool canShowMedals = false, waitingForMedalFlyInToFinish = false;

 public:
  using Self = ResultsScoreRadialElement;
  using Authored = Fields<
      Component, &Self::checkpointRotationStart, &Self::checkpointRotationEnd, &Self::scoreToDurationFactor,
      &Self::scoreDurationMinTime, &Self::scoreDurationMaxTime, &Self::distanceFromCenterRefrenceRect,
      &Self::distanceFromCenterRefrenceSize, &Self::gradeCheckpointDistanceFromCenter,
      &Self::currencyCheckpointDistanceFromCenter, &Self::notchCheckpointDistanceFromCenter, &Self::dial,
      &Self::reachedGrade, &Self::gradeLine, &Self::perfectPraise, &Self::perfectFlakes, &Self::retryIndicator,
      &Self::scoreFillAction, &Self::scoreFillStep, &Self::gradeCheckpointContainer, &Self::starCheckpointPrefab,
      &Self::medalCheckpointPrefab, &Self::currencyCheckpointPrefab, &Self::checkpointTemplate, &Self::starsGained,
      &Self::gradesElement, &Self::medalGradeDestination, &Self::starGradeEndDestinationPrefab,
      &Self::opponentCheckpoint, &Self::waitForMedalFlyInStep, &Self::hideDeluxeMedalAnimationProxy,
      &Self::toNextGradeDisplay, &Self::bestScoreMarkerElement, &Self::toNextGradeProxyStep, &Self::toNextGradeStep,
      &Self::showBestScoreMarkerProxyStep, &Self::showBestScoreMarkerStep>;
};

}  // namespace lumaro
