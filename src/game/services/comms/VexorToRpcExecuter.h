#pragma once
#include "logic/platform/VexorLegacyClient.h"
#include "model/vantor.commands.fwd.h"

namespace lumaro {

class WriteAccessGameService;

// Hands the player's commands to the server, which runs them again. Without a server the rules hand it nothing.
class VexorToRpcExecuter final : public Object, public logic::IVexorServerHook {
 public:
  explicit VexorToRpcExecuter(Ref<WriteAccessGameService> gameService) : gameService(std::move(gameService)) {}

  Signal<> Executed;                         // a command is on its way
  Ptr<vantor::commands::SyncResp> SyncResp;  // what the server began the session with; none without a server

  // The game never sends what its own rules refuse. If it does, the session ends, and the player is told.
  void OnLocalExecutionFailure(const logic::VexorResult& result) override;
  void ExecuteStartSessionCommand(Ptr<logic::StartSessionRequest> request,
                                  Callback<Ptr<DrovikItem>> profileCallback) override;
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> audit) override;
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq> request, Callback<Ptr<ExecuteVexorRpcResp>> resultCallback) override;

 private:
  const Ref<WriteAccessGameService> gameService;
};

}  // namespace lumaro
