#pragma once
#include "game/frontend/results/ResultsScoreRadialElement.h"

namespace lumaro::logic {
class CampaignGachaBoxesSystem;
class HardGates;
class UserBasicInfo;
class UserLiveOpsEvents;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMultiToggle;
class FtueMedalDescriptionElement;
class Icon;
class NumberCustomAction;

// The score on the results screen: a number that counts up, and the texts beside it. The screen's animations read its
// states.
class ResultsScoreSequenceElement final : public Component {
 public:
  static constexpr std::string_view SCORE_BREAKDOWN_KEY = "ScoreBreakdown";

  void Setup(const Ref<GameResultPlayerData>& result);
  const Ref<ResultsNewBestElement>& GetNewBestElement() const { return newBestElement; }
  void RefreshState();
  bool ScoreBreakdownVisible() const;
  void EnableScoreBreakdown() { ShowScoreBreakdown(true); }
  void DisableScoreBreakdown() { ShowScoreBreakdown(false); }
  void OnInjected() override;

 private:
  void ShowScoreBreakdown(bool shown);
  void ToggleScoreBreakdown() { ShowScoreBreakdown(!ScoreBreakdownVisible()); }

  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<logic::HardGates> hardGates;
  Inject<logic::UserBasicInfo> userBasicInfo;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;

  Ref<ResultsScoreRadialElement> radialScore;
  Ref<NumberCustomAction> scoreInterpolateAction;
  Ref<GradeAchievedResultElement> gradeAchievedElement;
  Ref<ResultsNewBestElement> newBestElement;
  Ref<ResultsScoreTypeCountersElement> scoreTypes;
  std::vector<Ref<CurrencyGainedResultElement>> gains;  // stars and season points
  std::vector<Ref<UIButton>> scoreBreakdownToggleButtons, scoreBreakdownOpenButtons, scoreBreakdownCloseButtons;
  Ref<FtueMedalDescriptionElement> ftueMedalDescription;
  Ref<FlowMultiToggle> state;
  Ref<Icon> stages;  // one icon for each stage of the song, lit if the player has passed it
  Ref<SceneObject> playerBanner;
  Ref<SwayText> playerName;
  bool isHardGated = false, hasRetry = false;
  bool casesFull = false;       // no box takes coins
  bool waitForOpening = false;  // because all slots hold boxes, after a song that gives coins

 public:
  using Self = ResultsScoreSequenceElement;
  using Authored =
      Fields<Component, &Self::radialScore, &Self::scoreInterpolateAction, &Self::gradeAchievedElement,
             &Self::newBestElement, &Self::scoreTypes, &Self::gains, &Self::scoreBreakdownToggleButtons,
             &Self::scoreBreakdownOpenButtons, &Self::scoreBreakdownCloseButtons, &Self::state,
             &Self::ftueMedalDescription, &Self::stages, &Self::playerBanner, &Self::playerName>;
};

}  // namespace lumaro
