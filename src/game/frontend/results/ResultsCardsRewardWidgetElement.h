#pragma once
#include "game/frontend/results/ResultsElements.h"

namespace lumaro {

namespace logic {
class BonusCardsSystem;
class UserVideoAds;
}  // namespace logic
class BaseChainStep;
class EngineFactory;
class LumaroVideoAdController;
class ProxyChainStep;

// One of the songs that lead to bonus cards.
class ResultsCardsRewardWidgetCountElement final : public Component {
 public:
  Ref<SceneObject> activeRoot;  // it has been played
  Ref<BaseChainStep> achievedAnimation;
  using Self = ResultsCardsRewardWidgetCountElement;
  using Authored = Fields<Component, &Self::activeRoot, &Self::achievedAnimation>;
};

// How many songs are left until cards are offered for an ad. Not shown while there is no ad to offer.
class ResultsCardsRewardWidgetElement final : public ResultsBaseAddonElement {
 public:
  void Setup(SongResultsScreen& resultsScreen, const GameResultPlayerData& result) override;

 private:
  Inject<EngineFactory> engineFactory;
  Inject<LumaroVideoAdController> videoAdController{optional};
  Inject<logic::BonusCardsSystem> bonusCards;
  Inject<logic::UserVideoAds> userVideoAds;
  Ref<ResultsCardsRewardWidgetCountElement> countElementPrefab;
  Ref<ProxyChainStep> countAnimationElementProxyChainStep;
  std::vector<Ref<ResultsCardsRewardWidgetCountElement>> countElements;

 public:
  using Self = ResultsCardsRewardWidgetElement;
  using Authored = Fields<Component, &Self::countElementPrefab, &Self::countAnimationElementProxyChainStep>;
};

}  // namespace lumaro
