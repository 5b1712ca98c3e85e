#pragma once
#include "Payments.h"
#include "SessionContents.h"
#include "Topics.h"
#include "logic/platform/ServerExecutorUtils.h"
#include "model/vantor.commands/events.fwd.h"
#include "model/vantor.commands/profile.fwd.h"
#include "model/vantor.commands/session.fwd.h"
#include "model/vantor.model/purchases.fwd.h"

namespace lumaro::server {

// The game service. It runs each command of the player again, with the same rules, on the server's copy of the profile.
// It refuses a command whose result differs from the result on the device, a score that is impossible in the song, and
// a product whose price differs from what was paid.
class Game final : public BatchService {
 public:
  Game(const SessionContents& contents, const Players& players, Topics& topics, Ref<IClock> clock);

 private:
  using Command =
      std::function<logic::VexorResultWithEvents(const logic::ServerExecutorUtils& rules, MyProfileTO& profile)>;
  // Returns the result, if the command has one.
  Ptr<logic::VexorRpcResponse> Run(Batch& batch, const Command& command) const;

  std::optional<Goods> GoodsOf(logic::VexorCmdAudit& audit, Batch& batch) const;
  const payment::config::IAPSkuTemplate* PriceOf(const model::IAPPurchaseData& offer, Batch& batch) const;

  Ptr<commands::SyncResp> Sync(const commands::SyncReq& request, Batch& batch);
  void Audit(const vexor::rpcs::ExecuteVexorAuditReq& request, Batch& batch);
  Ptr<vexor::rpcs::ExecuteVexorRpcResp> Compute(const vexor::rpcs::ExecuteVexorRpcReq& request, Batch& batch);
  Ptr<commands::GetNameUid_Resp> NumberName(const commands::GetNameUid_Req& request, Batch& batch);
  Ptr<commands::SyncShowdown_Resp> SyncShowdown(const commands::SyncShowdown_Req& request, Batch& batch);

  const SessionContents& contents;
  const Players& players;
  Topics& topics;
  const Ref<logic::IVexorGameSetup> setup;
};

}  // namespace lumaro::server
