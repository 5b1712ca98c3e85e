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
class EventPurchases;
class Face;
class GameResultPlayerData;
class RhythmGameTotaliserEventTilesSystem;
class SongResultsScreen;
class SwayText;
class TotaliserRewardElement;
class UIButton;

// In the results of a totaliser's song: what its points are made of, counted on towards the next reward. Who had no
// boost may buy one for this song.
class TotaliserEvent_ResultsAddon final : public ResultsBaseAddonElement {
 public:
  void Setup(SongResultsScreen& resultsScreen, const GameResultPlayerData& result) override;
  void OnInjected() override;

 private:
  void ShowBreakdown();
  void OfferBoost();
  Task<> BoostForGems();
  Tween CountUp();
  void ShowTotal(int points);

  Inject<config::GameConfig> gameConfig;
  Inject<EventPurchases> purchases{optional};
  Inject<ICoroutineRunner> runner;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTilesSystem{optional};
  Inject<logic::UserLiveOpsEvents> userLiveOpsEvents;
  Ref<TotaliserRewardElement> totaliserElement;
  Ref<Face> gained;
  Ref<SwayText> breakdown, boostByGemTxt;
  Ref<SceneObject> offer;
  Ref<UIButton> boostByGemBtn;
  Ref<CostElement> boostByGemCostElm;
  Ref<CoroutineChainStep> countStep;  // of the results' chain
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  Ptr<config::BeatmapTemplate> beatmap;
  int pointsBefore = 0, drawnTotalPoints = 0, tilePts = 0, difficultyPts = 0;
  bool isBoosted = false;

 public:
  using Self = TotaliserEvent_ResultsAddon;
  using Authored =
      Fields<ResultsBaseAddonElement, &Self::totaliserElement, &Self::gained, &Self::breakdown, &Self::boostByGemTxt,
             &Self::offer, &Self::boostByGemBtn, &Self::boostByGemCostElm, &Self::countStep>;
};

}  // namespace lumaro
