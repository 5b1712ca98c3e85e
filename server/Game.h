#pragma once
#include "Payments.h"
#include "Topics.h"
#include "logic/platform/ServerExecutorUtils.h"
#include "model/vantor.commands.fwd.h"

namespace lumaro::server {

// The game service: runs each of the player's commands once more, by the same rules, on the profile that counts.
// A command that comes to another result than it did on the device is refused. So is a score that no song can give, and
// a product that costs something else than what was paid.
class Game final : public BatchService {
 public:
  Game(const Players& players, Topics& topics, Ref<IClock> clock);

 private:
  using Command =
      std::function<logic::VexorResultWithEvents(const logic::ServerExecutorUtils& rules, MyProfileTO& profile)>;
  Ptr<logic::VexorRpcResponse> Run(Batch& batch, const Command& command) const;  // what it has computed, if anything

  std::optional<Goods> GoodsOf(logic::VexorCmdAudit& audit, Batch& batch) const;
  const payment::config::IAPSkuTemplate* PriceOf(const model::IAPPurchaseData& offer, Batch& batch) const;

  Ptr<commands::SyncResp> Sync(const commands::SyncReq& request, Batch& batch);
  void Audit(const vexor::rpcs::ExecuteVexorAuditReq& request, Batch& batch);
  Ptr<vexor::rpcs::ExecuteVexorRpcResp> Compute(const vexor::rpcs::ExecuteVexorRpcReq& request, Batch& batch);
  Ptr<commands::GetNameUid_Resp> NumberName(const commands::GetNameUid_Req& request, Batch& batch);
  Ptr<commands::SyncShowdown_Resp> SyncShowdown(const commands::SyncShowdown_Req& request, Batch& batch);

  const Players& players;
  Topics& topics;
  const Ref<logic::IVexorGameSetup> setup;
};

}  // namespace lumaro::server
