#include "Game.h"

#include "RulesHost.h"
#include "ScoreCheck.h"
#include "Secrets.h"
#include "Showdowns.h"
#include "core/callbacks/Unhandled.h"
#include "data/ProtoOutput.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rules/VexorGameSetup.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "model/config/beatmaps.h"
#include "model/config/common.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/scoring.h"
#include "model/config/shop.h"
#include "model/liveopsbundleconfig.h"
#include "model/liveopsdeeplinkrewardconfig.h"
#include "model/liveopseventconfig.h"
#include "model/liveopsloadingscreenconfig.h"
#include "model/newsfeed.h"
#include "model/payment.config.h"
#include "model/payment.model.h"
#include "model/songconfig.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.commands/shop.h"
#include "model/vantor.commands/song.h"
#include "model/vantor.liveopsseasonsconfig.h"
#include "model/vantor.model.h"

namespace lumaro::server {

using logic::ServerExecutorUtils;
using logic::VexorResultWithEvents;

namespace {

constexpr const char* kNobodySellsIt = "Nothing is sold like that";

Goods GoodsOfTable(const payment::model::PurchasedProductTO& paid, const config::IAPTemplate* product) {
  if (!product) throw Refusal(Refusal::Forbidden, kNobodySellsIt);
  return {paid, product->id};
}

// Returns the most points that an event's tiles can give in one song. A held tile counts as several. The last tile of a
// stage may be held, and then the stage has a little more than its share.
int MostTilePoints(const config::LiveOpsTotaliserEventSettings& settings) {
  const int held = std::max(1, settings.tapVsHoleTileScoreMultiplier);
  int tiles = 0;
  for (const config::IntMinMax& stage : settings.tileCountsByStage) tiles += stage.max + held - 1;
  int best = 0;
  for (const config::IntForScoreType& tap : settings.tapScores) best = std::max(best, tap.Value);
  return tiles * best;
}

void CheckEventPoints(const commands::RhythmGameEnded_VexorAudit& play) {
  const auto& event = DefaultRoot().GetDb<config::GameConfig>()->LiveOpsTotaliserEventSettings;
  const int most = event ? MostTilePoints(*event) : 0;
  if (play.eventPoints < 0 || play.eventPoints > most)
    throw Refusal(Refusal::BadRequest, Concat("No song has tiles for ", play.eventPoints, " points"));
}

void RankScores(const std::any& event, Player& player, Showdowns& rooms) {
  if (const auto* best = std::any_cast<logic::HighScoreChangedEvent>(&event); best && best->NewHighScore)
    for (const std::string& board : {best->LeaderboardName, best->FriendLeaderboardName})
      if (!board.empty()) player.scores[board] = best->NewHighScore->absoluteScore;
  if (const auto* inRoom = std::any_cast<logic::ShowdownUserScoreChangedEvent>(&event))
    rooms.SetScore(inRoom->ShowdownId, *inRoom->Beatmap, inRoom->Score);
}

template <class Database>
void Enclose(Ptr<Database>& field) {
  field = DefaultRoot().GetDb<Database>();
}

}  // namespace

Game::Game(const SessionContents& contents, const Players& players, Topics& topics, Ref<IClock> clock)
    : BatchService(commands::RpcType_info),
      contents(contents),
      players(players),
      topics(topics),
      setup(New<logic::VexorGameSetup>(logic::VexorConfig(), std::move(clock))) {
  *logic::VexorEnvironment::isServer = true;
  On(commands::RpcType::Sync, &Game::Sync);
  On(commands::RpcType::ExecuteAudit, &Game::Audit);
  On(commands::RpcType::ExecuteRpc, &Game::Compute);
  On(commands::RpcType::GetNameUid, &Game::NumberName);
  On(commands::RpcType::SyncShowdown, &Game::SyncShowdown);
}

Ptr<logic::VexorRpcResponse> Game::Run(Batch& batch, const Command& command) const {
  const Ptr<MyProfileTO> profile = batch.player.Profile();
  const auto rooms = New<Showdowns>(players, topics, batch, setup->GetClock().Now());
  const auto host = New<RulesHost>(players, batch.player, rooms);
  const VexorResultWithEvents outcome = command(ServerExecutorUtils(setup, host.get()), *profile);
  const logic::VexorResult& result = outcome.Result;
  if (!result.IsSuccessful())
    throw Refusal(
        result.Error,
        result.Exception ? Concat(result.ErrorMessage, ": ", MessageOf(result.Exception)) : result.ErrorMessage);
  batch.player.profile = ToBytes(*profile);
  for (const std::any& event : outcome.Events) RankScores(event, batch.player, *rooms);
  return outcome.RpcResponse;
}

Ptr<commands::SyncResp> Game::Sync(const commands::SyncReq& request, Batch& batch) {
  commands::StartVexorSessionRequest& start = *request.startRequest;
  if (start.clide != batch.player.clide || start.vexorData->clide != batch.player.clide)
    throw Refusal(Refusal::Forbidden, "That is another player");
  if (request.gameConfigVersion != DefaultRoot().GetDb<config::GameConfig>()->version ||
      request.songConfigVersion != DefaultRoot().GetDb<songconfig::SongConfig>()->version)
    throw Refusal(Refusal::BadRequest, "The game has other databases than the server");
  start.forceNameChange = nullptr;  // only the support may set this
  Run(batch, [&](const ServerExecutorUtils& rules, MyProfileTO& profile) {
    if (profile.zendeskUserToken.empty()) profile.zendeskUserToken = RandomText(16);
    return rules.ExecuteStartSession(profile, start);
  });

  auto answer = New<commands::SyncResp>();
  answer->profile = batch.player.Profile();
  answer->hasClaimableRewards = !batch.player.presents.empty();
  // Sends all databases, even empty ones, because they replace the game's own.
  Enclose(answer->newsFeedConfig);
  Enclose(answer->liveOpsBundleConfig);
  Enclose(answer->liveOpsDeeplinkRewardConfig);
  Enclose(answer->liveOpsEventConfig);
  Enclose(answer->liveOpsSeasonConfig);
  Enclose(answer->liveOpsLoadingScreenConfig);
  return answer;
}

// Returns the goods of a command that were bought with real money, or nullopt.
std::optional<Goods> Game::GoodsOf(logic::VexorCmdAudit& audit, Batch& batch) const {
  if (const auto* offer = As<commands::CompleteIAPPurchase_VexorAudit>(&audit)) {
    if (!offer->purchasedProduct || !offer->purchaseData) throw Refusal(Refusal::Forbidden, kNobodySellsIt);
    const payment::config::IAPSkuTemplate* price = PriceOf(*offer->purchaseData, batch);
    if (!price) throw Refusal(Refusal::Forbidden, kNobodySellsIt);
    return Goods{*offer->purchasedProduct, offer->purchaseData->id, price};
  }
  if (const auto* product = As<commands::ClaimIAP_VexorAudit>(&audit)) {
    if (!product->PurchasesProduct) throw Refusal(Refusal::Forbidden, kNobodySellsIt);
    return GoodsOfTable(*product->PurchasesProduct, product->IAPTemplate());
  }
  const auto* item = As<commands::BuyShopItem_VexorAudit>(&audit);
  if (!item || !item->IAPPurchasesProduct) return {};  // then it was bought with the game's own currency
  const auto* purchasable =
      item->ToBuy() ? As<config::IAPPurchasableTemplate>(item->ToBuy()->PurchasableTemplate()) : nullptr;
  return GoodsOfTable(*item->IAPPurchasesProduct, purchasable ? purchasable->IAPTemplate() : nullptr);
}

// Returns the price of an offer at the time when the player started the purchase. The rules have checked that price.
const payment::config::IAPSkuTemplate* Game::PriceOf(const model::IAPPurchaseData& offer, Batch& batch) const {
  const auto rooms = New<Showdowns>(players, topics, batch, setup->GetClock().Now());
  const auto host = New<RulesHost>(players, batch.player, rooms);
  const auto rules = New<logic::VexorContext>(setup, batch.player.Profile(), New<logic::ListVexorEventDispatcher>());
  rules->SetupDiContainer(host.get());
  rules->DiContainer()->Initialize();
  if (const auto* begun = rules->DiContainer()->Resolve<logic::UserPurchasingV2>()->GetTrackedPurchase(offer.id))
    return ToBytes(*begun->Purchase) == ToBytes(offer) ? begun->Purchase->iapSku() : nullptr;
  const logic::ShopPurchaseDataWrapper purchase{DeepCopy(offer), {}};
  return logic::Purchasables::GetIAPSku(
      rules->DiContainer()->Resolve<logic::PurchasingSystemV2>()->GetSkuMapping(purchase));
}

void Game::Audit(const vexor::rpcs::ExecuteVexorAuditReq& request, Batch& batch) {
  if (const auto* play = As<commands::RhythmGameEnded_VexorAudit>(request.audit)) {
    contents.Current().AttachNotes(play->song());
    CheckScore(play->score.get(), play->song());
    CheckEventPoints(*play);
  }
  // The rules check the name only in the calls that wait for the server.
  if (const auto* naming = As<commands::SetPlayerName_VexorAudit>(request.audit);
      naming && !New<RulesHost>(players, batch.player, nullptr)->IsNameAllowed(naming->name))
    throw Refusal(Refusal::Forbidden, "That name is not allowed");
  if (const std::optional<Goods> goods = GoodsOf(*request.audit, batch)) Payments::Give(*goods, batch.player);
  List<logic::VexorCmdAudit> audits;
  audits.Add(request.audit);
  Run(batch,
      [&](const ServerExecutorUtils& rules, MyProfileTO& profile) { return rules.ExecuteAudits(profile, audits); });
}

Ptr<vexor::rpcs::ExecuteVexorRpcResp> Game::Compute(const vexor::rpcs::ExecuteVexorRpcReq& request, Batch& batch) {
  const auto response = Run(batch, [&](const ServerExecutorUtils& rules, MyProfileTO& profile) {
    const auto computed = std::make_shared<std::optional<VexorResultWithEvents>>();
    rules.ExecuteRpc(profile, *request.request,
                     {setup.Whole(), [computed](const VexorResultWithEvents& result) { *computed = result; }});
    if (!*computed) throw Refusal(Refusal::Broken, "The rules wait for an answer that nobody here gives");
    return **computed;
  });
  auto answer = New<vexor::rpcs::ExecuteVexorRpcResp>();
  answer->result = logic::VexorResponseResult::CreateResponse(response).CreateTo(DefaultRoot());
  return answer;
}

Ptr<commands::SyncShowdown_Resp> Game::SyncShowdown(const commands::SyncShowdown_Req& request, Batch& batch) {
  auto answer = New<commands::SyncShowdown_Resp>();
  answer->showdown = New<Showdowns>(players, topics, batch, setup->GetClock().Now())->Room(request.roomId);
  return answer;
}

// Gives the player's name a number, which distinguishes players with the same name. Each player has a different number.
Ptr<commands::GetNameUid_Resp> Game::NumberName(const commands::GetNameUid_Req&, Batch& batch) {
  const Ptr<MyProfileTO> profile = batch.player.Profile();
  profile->nameUidNeedsSync = false;
  int highest = 999;
  bool isTaken = profile->nameUid == 0;
  for (const auto& [clide, other] : players.All()) {
    const int theirs = clide == batch.player.clide ? 0 : other.Profile()->nameUid;
    highest = std::max(highest, theirs);
    isTaken = isTaken || theirs == profile->nameUid;
  }
  if (isTaken) profile->nameUid = highest + 1;
  batch.player.profile = ToBytes(*profile);
  auto answer = New<commands::GetNameUid_Resp>();
  answer->nameUid = profile->nameUid;
  return answer;
}

}  // namespace lumaro::server
