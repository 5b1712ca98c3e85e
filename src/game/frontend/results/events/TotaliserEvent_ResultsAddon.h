#pragma once
#include "engine/tween/Tween.h"
#include "game/frontend/results/ResultsElements.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
class UserLiveOpsEvents;
}  // namespace logic
class CoroutineChainStep;
class CostElement;
class EventHeaderElement;
class EventPurchases;
class Face;
class FlowMultiToggle;
class GameResultPlayerData;
class RewardedAdButton;
class RhythmGameTotaliserEventTilesSystem;
class SongDifficultyElement;
class SongResultsScreen;
class SwayText;
class TotaliserRewardElement;
class UIButton;
class VideoAdShowHelper;
struct VideoAdOutcome;

// Shows the event points of a song on the results screen. It counts the points for the tiles, then for the difficulty,
// then for a boost. If the song had no boost, the player can buy one afterwards, for an ad or for gems. States:
// "hasDifficultyBonus", "hasBooster", "canAd", "canGem".
class TotaliserEvent_ResultsAddon final : public ResultsBaseAddonElement {
 public:
  void Setup(SongResultsScreen& resultsScreen, const GameResultPlayerData& result) override;
  void OnInjected() override;

 private:
  void SetState(std::string_view name, bool on);
  void ShowFinishingBonus(const GameResultPlayerData& result);
  void OfferBoost();
  bool CanBoostByAd() const;
  int ExtraPoints(float multiplier) const;
  void OfferBoostForAd();
  Task<VideoAdOutcome> ShowAd();
  void OfferBoostForGems();
  Task<> BoostForGems();
  void OnBoosted();
  Task<> CountPoints();
  Tween AnimateTotalPointsAdd(int pointsToAdd);
  void ShowTotal(int points);

  Inject<config::GameConfig> gameConfig;
  Inject<EventPurchases> purchases{optional};
  Inject<ICoroutineRunner> runner;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTilesSystem{optional};
  Inject<VideoAdShowHelper> videoAdShowHelper{optional};
  Inject<logic::UserLiveOpsEvents> userLiveOpsEvents;
  Ref<TotaliserRewardElement> totaliserElement;
  Ref<EventHeaderElement> infoElement;
  Ref<FlowMultiToggle> state;  // can be null
  Ref<Face> gained;
  Ref<SwayText> tilePtsTxt, difficultyPtsTxt, boosterPtsTxt;
  Ref<SwayText> difficultyBonusTxt;  // says what the bonus is for; can be null
  Ref<SongDifficultyElement> difficultyElement;
  Ref<SwayText> boostByAdTxt, boostByGemTxt;
  Ref<RewardedAdButton> boostByAdBtn;
  Ref<UIButton> boostByGemBtn;
  Ref<CostElement> boostByGemCostElm;
  Ref<CoroutineChainStep> countStep;  // a step in the results screen's chain
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  Ptr<config::BeatmapTemplate> beatmap;
  int pointsBefore = 0, pointsAfterSong = 0, drawnTotalPoints = 0, shownPoints = 0;
  int tilePts = 0, difficultyPts = 0, boostedPts = 0;

 public:
  using Self = TotaliserEvent_ResultsAddon;
  using Authored =
      Fields<ResultsBaseAddonElement, &Self::totaliserElement, &Self::infoElement, &Self::state, &Self::gained,
             &Self::tilePtsTxt, &Self::difficultyPtsTxt, &Self::difficultyBonusTxt, &Self::boosterPtsTxt,
             &Self::difficultyElement, &Self::boostByAdTxt, &Self::boostByGemTxt, &Self::boostByAdBtn,
             &Self::boostByGemBtn, &Self::boostByGemCostElm, &Self::countStep>;
};

}  // namespace lumaro
