#pragma once
#include <gtest/gtest.h>

#include "logic/platform/VexorLegacyClient.h"

namespace lumaro::logic {

// Stands for the server in a test that must not call it. It records the commands that the local rules refuse.
class NoServer final : public Object, public IVexorServerHook {
 public:
  void OnLocalExecutionFailure(const VexorResult& result) override { failures.push_back(result.Error); }
  void ExecuteStartSessionCommand(Ptr<StartSessionRequest>, Callback<Ptr<DrovikItem>>) override { ADD_FAILURE(); }
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq>) override { ADD_FAILURE(); }
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq>, Callback<Ptr<ExecuteVexorRpcResp>>) override { ADD_FAILURE(); }
  std::vector<int> failures;
};

}  // namespace lumaro::logic
