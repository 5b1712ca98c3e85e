#include "game/frontend/events/totaliser/play/TotaliserEvent_ResultsAddon.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "game/frontend/events/EventCommands.h"
#include "game/frontend/events/EventPurchases.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"
#include "game/frontend/results/GameResultPlayerData.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/Theme.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/events.h"
#include "model/config/shop.h"
#include "model/vantor.commands.h"

namespace lumaro {

using ResultsAddon = TotaliserEvent_ResultsAddon;

void ResultsAddon::OnInjected() {
  if (boostByGemBtn) boostByGemBtn->AddListener({this, [this] { runner->StartCoroutine(BoostForGems()); }});
  countStep->ActionCall = {this, [this] { return totaliserEvent ? CountUp().Wait() : Task<>(); }};
}

void ResultsAddon::Setup(SongResultsScreen&, const GameResultPlayerData& result) {
  auto* event = userLiveOpsEvents->FindTyped<logic::LiveOpsTotaliserEvent>(result.Setup().AssociatedLiveOpsEvent.get());
  const int songPoints = event && totaliserEventTilesSystem ? result.GainedOf(event->Settings().pointsCurrency()) : 0;
  totaliserEvent = songPoints > 0 ? event : nullptr;
  Owner()->SetActive(bool(totaliserEvent));
  if (!totaliserEvent) return;
  beatmap = result.Setup().BeatMap;
  pointsBefore = event->Progress().TotalPointsCollected() - songPoints;
  tilePts = totaliserEventTilesSystem->Points;
  difficultyPts = event->GetBonusPointsForFinishingSong(*beatmap, result.Grade.get());
  isBoosted = result.GainedOf(event->Settings().boostersCurrency()) < 0;
  ShowTotal(pointsBefore);
  ShowBreakdown();
  OfferBoost();
}

void ResultsAddon::ShowBreakdown() {
  const char* textId =
      isBoosted ? "totaliser-result-boosted"
      : difficultyPts > 0
          ? "totaliser-result-bonus"
          : "totaliser-result-tiles";
  breakdown->SetLoc(SwayLang::GetTranslator(textId).Bind("tiles", tilePts).Bind("bonus", difficultyPts));
}

void ResultsAddon::OfferBoost() {
  const config::LiveOpsTotaliserEventSettings& settings = totaliserEvent->Settings();
  const int extra = totaliserEvent->GetPointsToAddToPlayedBeatmap(*beatmap, settings.gemPointsBoostMultiplier);
  offer->SetActive(
      purchases && !isBoosted && extra > 0 && settings.gemPointsBoostCost > 0 && !IsTotaliserComplete(*totaliserEvent));
  boostByGemTxt->SetLoc(SwayLang::GetTranslator("resultsflow-gemboost-title").Bind("Amount", extra));
  boostByGemCostElm->Initialise(
      logic::CurrencyAmounts::Create(*gameConfig->CommonCurrencies->HardCurrency(), settings.gemPointsBoostCost));
}

Task<> ResultsAddon::BoostForGems() {
  auto boost = NewCommand<vantor::commands::LiveOpsTotaliserEvent_BoostSongPoints_VexorAudit>(*totaliserEvent);
  boost->set_beatmap(beatmap.get());
  const Ptr<config::CurrencyDefinition> gems = gameConfig->CommonCurrencies->HardCurrency();
  if (!co_await purchases->Buy(
          gems, totaliserEvent->Settings().gemPointsBoostCost, IAPTrafficSource::TotaliserEvent_BuyBonusPoints, boost))
    co_return;
  isBoosted = true;
  ShowBreakdown();
  OfferBoost();
  CountUp();
}

Tween ResultsAddon::CountUp() {
  const Func<int> shown{this, [this] { return drawnTotalPoints; }};
  return ValueTo(shown, {this, &ResultsAddon::ShowTotal}, totaliserEvent->Progress().TotalPointsCollected(),
                 Motion::kNumbers.seconds);
}

void ResultsAddon::ShowTotal(int points) {
  drawnTotalPoints = points;
  gained->SetText(Concat("+", Lang::Number(points - pointsBefore).ToString()));
  if (totaliserElement->ShowNextAt(*totaliserEvent, points) && points > pointsBefore)
    PunchScale(*totaliserElement->Placement(), {0.04f, 0.04f, 0}, Motion::kBeat.seconds);
}

}  // namespace lumaro
