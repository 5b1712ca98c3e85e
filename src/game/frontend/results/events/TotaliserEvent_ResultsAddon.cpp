#include "game/frontend/results/events/TotaliserEvent_ResultsAddon.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "game/frontend/ads/RewardedAdButton.h"
#include "game/frontend/events/EventPurchases.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"
#include "game/frontend/results/GameResultPlayerData.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/frontend/songinfo/SongDifficultyElement.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/events.h"
#include "model/config/shop.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

using ResultsAddon = TotaliserEvent_ResultsAddon;

static constexpr const char* kTotaliserChannel = "TotaliserEvent";

void ResultsAddon::OnInjected() {
  countStep->ActionCall = {this, [this] { return totaliserEvent ? CountPoints() : Task<>(); }};
}

void ResultsAddon::Setup(SongResultsScreen&, const GameResultPlayerData& result) {
  auto* event = userLiveOpsEvents->FindTyped<logic::LiveOpsTotaliserEvent>(result.Setup().AssociatedLiveOpsEvent.get());
  const int songPoints = event && totaliserEventTilesSystem ? result.GainedOf(event->Settings().pointsCurrency()) : 0;
  totaliserEvent = songPoints > 0 ? event : nullptr;
  Owner()->SetActive(bool(totaliserEvent));
  if (!totaliserEvent) return;
  beatmap = result.Setup().BeatMap;
  infoElement->Setup(event->BaseTemplate());
  tilePts = totaliserEventTilesSystem->Points;
  ShowFinishingBonus(result);
  const bool usedBooster = result.GainedOf(event->Settings().boostersCurrency()) < 0;
  boostedPts = usedBooster ? std::max(0, songPoints - tilePts - difficultyPts) : 0;
  pointsAfterSong = event->Progress().TotalPointsCollected();
  pointsBefore = drawnTotalPoints = pointsAfterSong - songPoints;
  ShowTotal(pointsBefore);
  tilePtsTxt->SetLoc(SwayLang::GetTranslator("totaliser-result-tiles").Bind("tiles", tilePts));
  boosterPtsTxt->SetLoc(SwayLang::GetTranslator("totaliser-result-boosted").Bind("boost", boostedPts));
  SetState("hasBooster", boostedPts > 0);
  SetState("canAd", false);
  SetState("canGem", false);
  if (boostedPts == 0) OfferBoost();
}

void ResultsAddon::SetState(std::string_view name, bool on) {
  if (state) state->SetStateActive(name, on);
}

void ResultsAddon::ShowFinishingBonus(const GameResultPlayerData& result) {
  const auto* bonus = totaliserEvent->GetBonusPointsForFinishingSong(*beatmap, result.Grade.get());
  difficultyPts = bonus ? bonus->Value : 0;
  SetState("hasDifficultyBonus", difficultyPts > 0);
  if (difficultyPts == 0) return;
  const std::string points = SwayLang::GetTranslator("totaliser-result-tiles").Bind("tiles", difficultyPts).ToString();
  const std::string reason = SwayLang::GetTranslator(bonus->Loc()).Bind("bonus", difficultyPts).ToString();
  difficultyPtsTxt->SetLocalisedText(points);
  if (difficultyBonusTxt) {
    difficultyBonusTxt->Owner()->SetActive(reason != points);  // older versions of the game show only this text
    difficultyBonusTxt->SetLocalisedText(reason);
  }
  difficultyElement->Setup(logic::GetDifficulty(beatmap.get()), /*forceShow=*/true);
}

// ---- Offering a boost: for an ad, or else for gems

void ResultsAddon::OfferBoost() {
  const config::LiveOpsTotaliserEventSettings& settings = totaliserEvent->Settings();
  if (IsTotaliserComplete(*totaliserEvent)) return;
  if (CanBoostByAd()) OfferBoostForAd();
  else if (purchases && settings.gemPointsBoostCost > 0 && ExtraPoints(settings.gemPointsBoostMultiplier) > 0)
    OfferBoostForGems();
}

int ResultsAddon::ExtraPoints(float multiplier) const {
  return totaliserEvent->GetPointsToAddToPlayedBeatmap(*beatmap, multiplier);
}

bool ResultsAddon::CanBoostByAd() const {
  return videoAdShowHelper && ExtraPoints(totaliserEvent->Settings().adsPointsBoostMultiplier) > 0 &&
         totaliserEvent->CanBoostByVideoAd() &&
         videoAdShowHelper->IsReady(VideoAdInProgressType::TotaliserEventSongPtsBoost);
}

void ResultsAddon::OfferBoostForAd() {
  SetState("canAd", true);
  boostByAdTxt->SetLoc(SwayLang::GetTranslator("resultsflow-gemboost-title")
                           .Bind("Amount", ExtraPoints(totaliserEvent->Settings().adsPointsBoostMultiplier)));
  boostByAdBtn->Offer(
      {.Place = VideoAdInProgressType::TotaliserEventSongPtsBoost,
       .CanWatch = true,
       .ShowAd = {this, &ResultsAddon::ShowAd},
       .OnWatched = {this, [this](const Ref<logic::Transaction>&) { OnBoosted(); }}});
}

Task<VideoAdOutcome> ResultsAddon::ShowAd() {
  Logger::LogCh(kTotaliserChannel, "Clicked to boost by video ad");
  const VideoAdOutcome outcome = co_await videoAdShowHelper->ShowVideoAdGeneric([this](VideoAdShowHelper::Ad& ad) {
    ad.WatchType = VideoAdInProgressType::TotaliserEventSongPtsBoost;
    ad.set_LiveOpEvent(&totaliserEvent->BaseTemplate());
    ad.set_Beatmap(beatmap.get());
    Logger::LogCh(kTotaliserChannel, "Populated video ad to", beatmap->idLabel);
  });
  if (outcome) Logger::LogCh(kTotaliserChannel, "Video Ad Result has value: ", bool(outcome.Transaction));
  else Logger::LogCh(kTotaliserChannel, "Video ad failed");
  co_return outcome;
}

void ResultsAddon::OfferBoostForGems() {
  const config::LiveOpsTotaliserEventSettings& settings = totaliserEvent->Settings();
  SetState("canGem", true);
  boostByGemBtn->ClearListener();
  boostByGemBtn->AddListener({this, [this] { runner->StartCoroutine(BoostForGems()); }});
  boostByGemTxt->SetLoc(SwayLang::GetTranslator("resultsflow-gemboost-title")
                            .Bind("Amount", ExtraPoints(settings.gemPointsBoostMultiplier)));
  boostByGemCostElm->Initialise(
      logic::CurrencyAmounts::Create(*gameConfig->CommonCurrencies->HardCurrency(), settings.gemPointsBoostCost));
}

Task<> ResultsAddon::BoostForGems() {
  auto boost = NewCommand<vantor::commands::LiveOpsTotaliserEvent_BoostSongPoints_VexorAudit>(*totaliserEvent);
  boost->set_beatmap(beatmap.get());
  const Ptr<config::CurrencyDefinition> gems = gameConfig->CommonCurrencies->HardCurrency();
  const int price = totaliserEvent->Settings().gemPointsBoostCost;
  if (co_await purchases->Buy(gems, price, IAPTrafficSource::TotaliserEvent_BuyBonusPoints, boost)) OnBoosted();
}

// src/logic has already added the boosted points. The animation of the song's own points may still be running.
void ResultsAddon::OnBoosted() {
  Logger::LogCh(kTotaliserChannel, "Starting boost gained sequence");
  boostedPts = totaliserEvent->Progress().TotalPointsCollected() - pointsAfterSong;
  boosterPtsTxt->SetLoc(SwayLang::GetTranslator("totaliser-result-boosted").Bind("boost", boostedPts));
  SetState("canAd", false);
  SetState("canGem", false);
  SetState("hasBooster", true);
  AnimateTotalPointsAdd(boostedPts);
}

// ---- Counting

Task<> ResultsAddon::CountPoints() {
  for (int points : {tilePts, difficultyPts, boostedPts})
    if (points > 0) co_await AnimateTotalPointsAdd(points).Wait();
}

// The count stops at the number of points for the last reward.
Tween ResultsAddon::AnimateTotalPointsAdd(int pointsToAdd) {
  drawnTotalPoints = std::min(drawnTotalPoints + pointsToAdd, totaliserEvent->Progress().TotalPointsCollected());
  const Func<int> shown{this, [this] { return shownPoints; }};
  return ValueTo(shown, {this, &ResultsAddon::ShowTotal}, drawnTotalPoints, Motion::kNumbers.seconds);
}

void ResultsAddon::ShowTotal(int points) {
  shownPoints = points;
  gained->SetText(Concat("+", Lang::Number(points - pointsBefore).ToString()));
  if (totaliserElement->ShowNextAt(*totaliserEvent, points) && points > pointsBefore)
    PunchScale(*totaliserElement->Placement(), {0.04f, 0.04f, 0}, Motion::kBeat.seconds);
}

}  // namespace lumaro
