#include "game/frontend/results/ResultsCardsRewardWidgetElement.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/results/GameResultPlayerData.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/ui/motion/chain/ProxyChainStep.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/ads/BonusCardsSystem.h"

namespace lumaro {

void ResultsCardsRewardWidgetElement::Setup(SongResultsScreen&, const GameResultPlayerData& result) {
  if (countAnimationElementProxyChainStep) countAnimationElementProxyChainStep->SetProxyStep(nullptr);
  for (const auto& element : std::exchange(countElements, {})) Destroy(element->Owner());
  const bool isShown =
      bonusCards->ShouldBonusCardsWidgetBeShownOnResultsScreen() && videoAdController &&
      videoAdController->IsAdAvailableForBonusCards();
  (activeRoot ? activeRoot.get() : Owner().get())->SetActive(isShown);
  if (!isShown) return;
  if (auto* button = GetComponent<UIButton>()) {
    const FtueTriggerEvent explains(FtueTriggerEventType::OnTriggerableClicked, button->FtueTaggableId());
    button->SetInteractable(ftueTriggers->HasTrigger(explains));
  }

  const int needed =
      userVideoAds->Settings(&logic::UserVideoAds::Profile::bonusCardSettings)->numSongPlaysForBonusCards;
  const int played = std::min(userVideoAds->Data().BonusCardsSongEndCount, needed);
  for (int song = 1; song <= needed; ++song) {
    auto* element = engineFactory->InstantiateFromPrefab(countElementPrefab, Placement());
    element->Owner()->SetActive(true);
    element->activeRoot->SetActive(song <= played);
    if (countAnimationElementProxyChainStep && song == played && result.PreviousBonusCardsSongProgressCount < played)
      countAnimationElementProxyChainStep->SetProxyStep(element->achievedAnimation);
    countElements.push_back(element);
  }
}

}  // namespace lumaro
