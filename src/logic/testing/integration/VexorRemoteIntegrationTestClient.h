#pragma once
#include "logic/testing/integration/RemoteTestRecords.h"

namespace lumaro::logic {

// Runs each command here and on a server, and throws if the results differ. The settings select the server: none, a
// second context in this process, or another program. A command without a time gets `Time`.
class VexorRemoteIntegrationTestClient {
 public:
  VexorRemoteIntegrationTestClient(Ref<IVexorRemoteIntegrationTest> gameInterface,
                                   VexorRemoteIntegrationTestSettings settings);
  void Reset(Ref<IVexorRemoteIntegrationTest> gameInterface = {});

  VexorResult ExecuteStartSession(StartSessionRequest& request);  // if there is a server, it runs only there
  VexorResult Execute(VexorCmdAudit& audit);
  VexorResult Execute(VexorRpcRequest& request);
  VexorResult ExecuteStartSessionLocalOnly(StartSessionRequest& request);
  VexorResult ExecuteLocalOnly(VexorCmdAudit& audit);
  VexorResult ExecuteLocalOnly(VexorRpcRequest& request);

  bool TestingAgainstRemote() const { return !settings.RemoteUrl.empty(); }
  VexorContext& LocalContext();
  // The server's state after the last command, and a context for it.
  DrovikItem& LastExecutedResultState() const;
  VexorContext& ResultContext();

  std::optional<DateTime> Time;

 private:
  template <class TCommand> void Begin(TCommand& command);
  bool HasServer() const { return TestingAgainstRemote() || settings.FakeServer; }
  VexorRemoteIntegrationTestRequest NewRequest() const;  // with the client's current state
  VexorRemoteIntegrationTestResponse AskServer(const VexorRemoteIntegrationTestRequest& request);
  DateTime TimeOrNow() const;

  Ref<IVexorRemoteIntegrationTest> game;
  VexorRemoteIntegrationTestSettings settings;
  Ref<VexorContext> localContext;
  Ref<VexorContext> resultContext;
  Ptr<DrovikItem> lastExecutedResultState;
};

}  // namespace lumaro::logic
