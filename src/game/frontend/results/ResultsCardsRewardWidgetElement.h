#pragma once
#include "game/frontend/results/ResultsElements.h"

namespace lumaro {

namespace logic {
class BonusCardsSystem;
class UserVideoAds;
}  // namespace logic
class BaseChainStep;
class EngineFactory;
class FtueTriggersSystem;
class LumaroVideoAdController;
class ProxyChainStep;

// One of the songs that the player must play to get bonus cards.
class ResultsCardsRewardWidgetCountElement final : public Component {
 public:
  Ref<SceneObject> activeRoot;  // active if the song has been played
  Ref<BaseChainStep> achievedAnimation;
  using Self = ResultsCardsRewardWidgetCountElement;
  using Authored = Fields<Component, &Self::activeRoot, &Self::achievedAnimation>;
};

// Shows how many more songs the player must play until bonus cards are offered for an ad. Hidden while no ad is
// available.
class ResultsCardsRewardWidgetElement final : public ResultsBaseAddonElement {
 public:
  void Setup(SongResultsScreen& resultsScreen, const GameResultPlayerData& result) override;

 private:
  Inject<EngineFactory> engineFactory;
  Inject<FtueTriggersSystem> ftueTriggers;
  Inject<LumaroVideoAdController> videoAdController{optional};
  Inject<logic::BonusCardsSystem> bonusCards;
  Inject<logic::UserVideoAds> userVideoAds;
  Ref<SceneObject> activeRoot;  // what is hidden; if null, the element's own object
  Ref<ResultsCardsRewardWidgetCountElement> countElementPrefab;
  Ref<ProxyChainStep> countAnimationElementProxyChainStep;
  std::vector<Ref<ResultsCardsRewardWidgetCountElement>> countElements;

 public:
  using Self = ResultsCardsRewardWidgetElement;
  using Authored =
      Fields<Component, &Self::activeRoot, &Self::countElementPrefab, &Self::countAnimationElementProxyChainStep>;
};

}  // namespace lumaro
