#pragma once
#include <gtest/gtest.h>

#include "logic/platform/VexorLegacyClient.h"

namespace lumaro::logic {

// Replaces the server in tests. Any request to the server is a test failure. Commands that the local rules refuse are
// recorded.
class NoServer final : public Object, public IVexorServerHook {
 public:
  void OnLocalExecutionFailure(const VexorResult& result) override { failures.push_back(result.Error); }
  void ExecuteStartSessionCommand(Ptr<StartSessionRequest>, Callback<Ptr<DrovikItem>>) override { ADD_FAILURE(); }
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq>) override { ADD_FAILURE(); }
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq>, Callback<Ptr<ExecuteVexorRpcResp>>) override { ADD_FAILURE(); }
  std::vector<int> failures;
};

}  // namespace lumaro::logic
