#include "Game.h"

#include "Payments.h"
#include "RulesHost.h"
#include "Secrets.h"
#include "Showdowns.h"
#include "core/objects/Unhandled.h"
#include "data/ProtoOutput.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/rules/VexorGameSetup.h"
#include "logic/song/SongEvents.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/liveopsbundleconfig.h"
#include "model/liveopsdeeplinkrewardconfig.h"
#include "model/liveopseventconfig.h"
#include "model/liveopsloadingscreenconfig.h"
#include "model/newsfeed.h"
#include "model/payment.model.h"
#include "model/songconfig.h"
#include "model/vantor.commands.h"
#include "model/vantor.liveopsseasonsconfig.h"
#include "model/vantor.model.h"

namespace lumaro::server {

using logic::ServerExecutorUtils;
using logic::VexorResultWithEvents;

namespace {

// What a command gives that was bought for money, or none.
const payment::model::PurchasedProductTO* GoodsOf(logic::VexorCmdAudit& audit) {
  if (const auto* offer = As<commands::CompleteIAPPurchase_VexorAudit>(&audit)) return &*offer->purchasedProduct;
  if (const auto* product = As<commands::ClaimIAP_VexorAudit>(&audit)) return &*product->PurchasesProduct;
  if (const auto* item = As<commands::BuyShopItem_VexorAudit>(&audit)) return item->IAPPurchasesProduct.get();
  return nullptr;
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

Game::Game(const Players& players, Topics& topics, Ref<IClock> clock)
    : BatchService(commands::RpcType_info),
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
  start.forceNameChange = nullptr;  // that is for the support to say
  Run(batch, [&](const ServerExecutorUtils& rules, MyProfileTO& profile) {
    if (profile.zendeskUserToken.empty()) profile.zendeskUserToken = RandomText(16);
    return rules.ExecuteStartSession(profile, start);
  });

  auto answer = New<commands::SyncResp>();
  answer->profile = batch.player.Profile();
  answer->hasClaimableRewards = !batch.player.presents.empty();
  // All of them, however empty: they take the place of the game's own.
  Enclose(answer->newsFeedConfig);
  Enclose(answer->liveOpsBundleConfig);
  Enclose(answer->liveOpsDeeplinkRewardConfig);
  Enclose(answer->liveOpsEventConfig);
  Enclose(answer->liveOpsSeasonConfig);
  Enclose(answer->liveOpsLoadingScreenConfig);
  return answer;
}

void Game::Audit(const vexor::rpcs::ExecuteVexorAuditReq& request, Batch& batch) {
  if (const auto* goods = GoodsOf(*request.audit)) Payments::Give(*goods, batch.player);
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

// A name's number tells players of one name apart. No two players have the same, so that it cannot be confused.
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
