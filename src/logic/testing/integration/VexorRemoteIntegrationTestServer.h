#pragma once
#include "logic/testing/integration/RemoteTestRecords.h"

namespace lumaro::logic {

// Runs one command over the state that comes with it, and answers with the outcome and the new state.
class VexorRemoteIntegrationTestServer {
 public:
  using Request = VexorRemoteIntegrationTestRequest;
  using Response = VexorRemoteIntegrationTestResponse;

  explicit VexorRemoteIntegrationTestServer(Ref<IVexorRemoteIntegrationTest> gameInterface)
      : game(std::move(gameInterface)) {}

  // Serves one request, or gives up after five seconds. Throws for an address that is not this machine's loopback.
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
