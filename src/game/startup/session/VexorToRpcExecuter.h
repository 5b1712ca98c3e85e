#pragma once
#include "game/services/comms/RpcServices.h"
#include "logic/platform/VexorLegacyClient.h"

namespace lumaro {

// Hands the player's commands to the server, which runs them again. Without a server this device's word counts.
class VexorToRpcExecuter final : public Object, public logic::IVexorServerHook {
 public:
  explicit VexorToRpcExecuter(Ref<RpcServices> services) : services(std::move(services)) {}

  // The game never sends what its own rules refuse. If it does, the session ends, and the player is told.
  void OnLocalExecutionFailure(const logic::VexorResult& result) override;
  void ExecuteStartSessionCommand(Ptr<logic::StartSessionRequest> request, Callback<Ptr<DrovikItem>> profileCallback) override;
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> audit) override;
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq> request, Callback<Ptr<ExecuteVexorRpcResp>> resultCallback) override;

 private:
  Ref<RpcServices> services;
};

}  // namespace lumaro
