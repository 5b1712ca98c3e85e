#pragma once
#include "logic/testing/integration/RemoteTestRecords.h"

namespace lumaro::logic {

// Runs one command on the state that it receives, and returns the result and the new state.
class VexorRemoteIntegrationTestServer {
 public:
  using Request = VexorRemoteIntegrationTestRequest;
  using Response = VexorRemoteIntegrationTestResponse;

  explicit VexorRemoteIntegrationTestServer(Ref<IVexorRemoteIntegrationTest> gameInterface)
      : game(std::move(gameInterface)) {}

  // Answers one request, or ends after ten seconds. Throws if the address is not on this machine's loopback.
  void StartServer(const std::string& url = "http://127.0.0.1:8011/");
  Response ProcessRequest(const Request& request);

 private:
  void Serve(std::iostream& connection);
  Ref<VexorContext> CreateContext(Ptr<DrovikItem> state, DateTime time);
  Response Execute(Ptr<DrovikItem> state, VexorRpcRequest& request);
  Response Respond(VexorContext& context, const VexorResult& result);

  Ref<IVexorRemoteIntegrationTest> game;
};

}  // namespace lumaro::logic
