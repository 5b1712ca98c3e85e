#include "logic/testing/integration/VexorRemoteIntegrationTestServer.h"

#include <strings.h>

#include <asio/ip/tcp.hpp>
#include <cstdio>
#include <iostream>

#include "core/text/Base64.h"
#include "core/text/Grouped.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/platform/VexorErrorCodes.h"
#include "logic/testing/integration/VexorLocalIntegration.h"

namespace lumaro::logic {

static constexpr std::chrono::seconds kPatience(5);

static std::uint16_t LoopbackPortOf(const std::string& url) {
  std::uint16_t port = 0;
  if (std::sscanf(url.c_str(), "http://127.0.0.1:%hu", &port) == 1 ||
      std::sscanf(url.c_str(), "http://localhost:%hu", &port) == 1)
    return port;
  throw InvalidOperationError("The test server listens on this machine only, not at " + url);
}

static std::string ReadHttpBody(std::istream& connection) {
  constexpr std::string_view kLength = "Content-Length:";
  std::size_t length = 0;
  char line[4096];
  while (connection.getline(line, sizeof line) && std::string_view(line) != "\r")
    if (strncasecmp(line, kLength.data(), kLength.size()) == 0)
      length = std::strtoull(line + kLength.size(), nullptr, 10);
  if (length > kLargestRemoteTestBody) throw Error("The request is too large");
  std::string body(length, '\0');
  if (!connection.read(body.data(), std::streamsize(length))) throw Error("The request is incomplete");
  return body;
}

void VexorRemoteIntegrationTestServer::StartServer(const std::string& url) {
  using asio::ip::tcp;
  asio::io_context events;
  tcp::acceptor listener(events, tcp::endpoint(asio::ip::address_v4::loopback(), LoopbackPortOf(url)));
  std::cout << "HTTP: Listening at " << url << std::endl;

  tcp::iostream connection;
  bool hasRequest = false;
  listener.async_accept(connection.socket(), [&](const asio::error_code& error) { hasRequest = !error; });
  events.run_for(2 * kPatience);
  if (!hasRequest) {
    std::cout << "HTTP: Ended without handling any requests (timed out)" << std::endl;
    return;
  }
  connection.expires_after(kPatience);
  Serve(connection);
}

// Returns the text of the failure that led to this one, or an empty text.
static std::string CauseOf(const std::exception& failure) {
  const auto* nested = dynamic_cast<const std::nested_exception*>(&failure);
  return nested && nested->nested_ptr() ? MessageOf(nested->nested_ptr()) : "";
}

// A failure is printed, and answered with an empty body.
void VexorRemoteIntegrationTestServer::Serve(std::iostream& connection) {
  std::string body;
  try {
    body = ProcessRequest(Request::FromJson(ReadHttpBody(connection))).ToJson();
    std::cout << "HTTP: Responded " << Grouped(std::to_string(body.size())) << " bytes." << std::endl;
  } catch (const std::exception& failure) {
    const std::string inner = "InnerException: " + CauseOf(failure);
    std::cout << "ERROR IN LISTENER: " << failure.what() << "\n" << inner << std::endl;
    std::cerr << "Exception was thrown: " << failure.what() << "\n" << inner << std::endl;
  }
  connection.clear();
  connection << "HTTP/1.1 200 OK\r\nContent-Length: " << body.size() << "\r\nConnection: close\r\n\r\n"
             << body << std::flush;
}

template <class TCommand> static Ptr<TCommand> DecodeCommand(
    const std::string& base64, DrovikRoot& root, const char* kind) {
  Ptr<TCommand> command = FromBytes<TCommand>(FromBase64(base64), root);
  if (!command) throw Error(Concat("The ", kind, " is of an unknown type"));
  std::cout << "HTTP: Processing " << kind << ": " << command->Type().name << std::endl;
  return command;
}

VexorRemoteIntegrationTestResponse VexorRemoteIntegrationTestServer::ProcessRequest(const Request& request) {
  const Ptr<DrovikItem> state = game->DecodeGameState(FromBase64(request.GameStateBytesString));
  if (!request.AuditString.empty()) {
    const auto audit = DecodeCommand<VexorCmdAudit>(request.AuditString, state->Root(), "audit");
    const Ref<VexorContext> context = CreateContext(state, audit->timestamp());
    return Respond(*context, context->CmdsExecuter().Execute(*context, *audit));
  }
  if (!request.RequestString.empty())
    return Execute(state, *DecodeCommand<VexorRpcRequest>(request.RequestString, state->Root(), "RPC request"));
  if (!request.StartSessionString.empty()) {
    const auto start =
        DecodeCommand<StartSessionRequest>(request.StartSessionString, state->Root(), "start session request");
    const Ref<VexorContext> context = CreateContext(state, start->timestamp());
    return Respond(*context, context->CmdsExecuter().ExecuteStartSession(*context, *start));
  }
  std::cout << "HTTP: Processing No audit or rpc request... fail!" << std::endl;
  return {VexorErrorCodes::ShadowValidationFailed, "HTTP SERVER: NO AUDIT OR REQUEST STRING"};
}

Ref<VexorContext> VexorRemoteIntegrationTestServer::CreateContext(Ptr<DrovikItem> state, DateTime time) {
  game->SetGameState(state);
  Ref<VexorContext> context = game->CreateContext(state, time);
  context->CmdsExecuter().Config().ProcessHeadersAsServer = true;
  return context;
}

VexorRemoteIntegrationTestResponse VexorRemoteIntegrationTestServer::Execute(
    Ptr<DrovikItem> state, VexorRpcRequest& request) {
  const Ref<VexorContext> context = CreateContext(state, request.timestamp());
  CommandsExecuter& executer = context->CmdsExecuter();
  if (const VexorResult asked = executer.ExecuteRpcRequest(*context, request); !asked.IsSuccessful())
    return Respond(*context, asked);

  const std::optional<VexorResponseResult> answer = VexorLocalIntegrationTest::GenerateAtOnce(*context, request);
  if (!answer)
    return Respond(
        *context,
        VexorResult::CreateFail(VexorErrorCodes::IntergrationRpcResponse, VexorLocalIntegrationTest::NotSynchronous));
  Response response = Respond(
      *context, answer->IsSuccessful() ? executer.ExecuteRpcResponse(*context, request, *answer->Response)
                                       : VexorResult{answer->Error, answer->ErrorMessage, {}});
  response.ResponseString = ToBase64(ToBytes(*answer->CreateTo(state->Root())));
  return response;
}

VexorRemoteIntegrationTestResponse VexorRemoteIntegrationTestServer::Respond(
    VexorContext& context, const VexorResult& result) {
  return {result.Error, result.ErrorMessage, "", ToBase64(ToBytes(*game->CreateServerResponseGameState(context)))};
}

}  // namespace lumaro::logic
