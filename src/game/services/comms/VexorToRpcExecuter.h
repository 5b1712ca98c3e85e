#pragma once
#include "logic/platform/VexorLegacyClient.h"
#include "model/vantor.commands/session.fwd.h"

namespace lumaro {

class WriteAccessGameService;

// Sends the player's commands to the server, which runs them again. Without a server, the rules do not use it.
class VexorToRpcExecuter final : public Object, public logic::IVexorServerHook {
 public:
  explicit VexorToRpcExecuter(Ref<WriteAccessGameService> gameService) : gameService(std::move(gameService)) {}

  Signal<> Executed;                         // dispatched when a command was queued
  Ptr<vantor::commands::SyncResp> SyncResp;  // the server's answer at the session's start; null without a server

  // The game should never send a command that its own rules refuse. If it does, the session ends, and the player gets a
  // message.
  void OnLocalExecutionFailure(const logic::VexorResult& result) override;
  void ExecuteStartSessionCommand(Ptr<logic::StartSessionRequest> request,
                                  Callback<Ptr<DrovikItem>> profileCallback) override;
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> audit) override;
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq> request, Callback<Ptr<ExecuteVexorRpcResp>> resultCallback) override;

 private:
  const Ref<WriteAccessGameService> gameService;
};

}  // namespace lumaro
