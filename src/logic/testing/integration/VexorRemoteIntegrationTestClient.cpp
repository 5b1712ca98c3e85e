#include "logic/testing/integration/VexorRemoteIntegrationTestClient.h"

#include <iostream>

#include "core/text/Base64.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/platform/VexorErrorCodes.h"
#include "logic/testing/integration/RemoteTestConnection.h"
#include "logic/testing/integration/VexorLocalIntegration.h"
#include "logic/testing/integration/VexorRemoteIntegrationTestServer.h"

namespace lumaro::logic {

using Client = VexorRemoteIntegrationTestClient;

static std::string Encoded(const ProtoItem& record) { return ToBase64(ToBytes(record)); }

static VexorResult FailureOf(const VexorResponseResult& answer) {
  return VexorResult::CreateFail(answer.Error != 0 ? answer.Error : VexorErrorCodes::NoResult, answer.ErrorMessage);
}

Client::VexorRemoteIntegrationTestClient(
    Ref<IVexorRemoteIntegrationTest> gameInterface, VexorRemoteIntegrationTestSettings settings)
    : settings(std::move(settings)) {
  Reset(std::move(gameInterface));
}

void Client::Reset(Ref<IVexorRemoteIntegrationTest> gameInterface) {
  if (gameInterface) game = std::move(gameInterface);
  localContext = nullptr;
  resultContext = nullptr;
  lastExecutedResultState = nullptr;
  Time = VexorTime::GetDrovikSafeTime(SystemClock::Read());
}

DateTime Client::TimeOrNow() const { return Time.value_or(VexorTime::GetDrovikSafeTime(SystemClock::Read())); }

VexorContext& Client::LocalContext() {
  if (!localContext) {
    localContext = game->CreateContext(game->GetClientGameState(), TimeOrNow());
    localContext->CmdsExecuter().Config().ProcessHeadersAsClient = true;
    localContext->CmdsExecuter().Config().ProcessHeadersAsServer = !TestingAgainstRemote();
  }
  return *localContext;
}

DrovikItem& Client::LastExecutedResultState() const {
  if (!lastExecutedResultState)
    throw InvalidOperationError(
        "No LastExecutedServerState, have you actually executed / requested any commands before you call this property?");
  return *lastExecutedResultState;
}

VexorContext& Client::ResultContext() {
  if (!resultContext) resultContext = game->CreateContext(&LastExecutedResultState(), TimeOrNow());
  return *resultContext;
}

template <class TCommand> void Client::Begin(TCommand& command) {
  lastExecutedResultState = nullptr;
  resultContext = nullptr;
  VexorLocalIntegrationTest::Stamp(command, Time);
}

// ---- Without a server

VexorResult Client::ExecuteStartSessionLocalOnly(StartSessionRequest& request) {
  Begin(request);
  VexorResult result = LocalContext().CmdsExecuter().ExecuteStartSession(LocalContext(), request);
  lastExecutedResultState = game->GetClientGameState();
  return result;
}

VexorResult Client::ExecuteLocalOnly(VexorCmdAudit& audit) {
  Begin(audit);
  VexorResult result = LocalContext().CmdsExecuter().Execute(LocalContext(), audit);
  lastExecutedResultState = game->GetClientGameState();
  return result;
}

VexorResult Client::ExecuteLocalOnly(VexorRpcRequest& request) {
  Begin(request);
  VexorContext& context = LocalContext();
  CommandsExecuter& executer = context.CmdsExecuter();
  VexorResult result = executer.ExecuteRpcRequest(context, request);
  if (result.IsSuccessful()) {
    const std::optional<VexorResponseResult> answer = VexorLocalIntegrationTest::GenerateAtOnce(context, request);
    if (!answer) throw InvalidOperationError(VexorLocalIntegrationTest::NotSynchronous);
    executer.Config().ProcessHeadersAsServer = true;  // there is no server that could stamp the response
    result =
        answer->IsSuccessful() ? executer.ExecuteRpcResponse(context, request, *answer->Response) : FailureOf(*answer);
    executer.Config().ProcessHeadersAsServer = !TestingAgainstRemote();
  }
  lastExecutedResultState =
      result.IsSuccessful() ? game->GetClientGameState() : game->CreateServerResponseGameState(context);
  return result;
}

// ---- With a server

VexorRemoteIntegrationTestRequest Client::NewRequest() const {
  return {.GameStateBytesString = Encoded(*game->GetClientGameState())};
}

// Without HTTP, the fake server runs the same code, including encoding and decoding.
VexorRemoteIntegrationTestResponse Client::AskServer(const VexorRemoteIntegrationTestRequest& request) {
  VexorRemoteIntegrationTestResponse response;
  if (TestingAgainstRemote()) {
    response = RemoteTestConnection(settings).SendAndGetResponse(request);
  } else {
    const Ptr<DrovikItem> clientState = game->GetClientGameState();
    response = VexorRemoteIntegrationTestServer(game).ProcessRequest(request);
    game->SetGameState(clientState);  // set again, because client and server share the game's interface
    if (response.ErrorCode == VexorErrorCodes::IntergrationRpcResponse)
      throw InvalidOperationError(response.ErrorMessage);
  }
  lastExecutedResultState = game->DecodeGameState(FromBase64(response.GameStateBytesString));
  return response;
}

VexorResult Client::ExecuteStartSession(StartSessionRequest& request) {
  if (!HasServer()) return ExecuteStartSessionLocalOnly(request);
  Begin(request);
  VexorRemoteIntegrationTestRequest message = NewRequest();
  message.StartSessionString = Encoded(request);
  return AskServer(message).GetVexorResult();
}

static void CompareWithFakeServer(const VexorResult& local, const VexorResult& server) {
  if (local.Error == server.Error) return;
  throw Error(Concat(
      "Local and fake server result error codes are not the same, local error code: ", local.Error,
      ", fake server error code: ", server.Error,
      " - Common cause is because you have a referenced template with blank id OR a list with null objects inside (drovik "
      "treats them differently over the wire) - It is pointing to potential inconsistencies when ran against a server "
      "over the wire. If you want to ignore, ran via ExecuteLocalOnly()"));
}

static void CompareWithRemote(const VexorResult& local, const VexorResult& remote) {
  const std::string codes = Concat("local error code: ", local.Error, " remote error code: ", remote.Error);
  if (local.IsSuccessful() != remote.IsSuccessful())
    throw Error(Concat("Remote and local audit results did not match. ", codes, " - ", remote.ErrorMessage));
  if (local.Error != remote.Error)
    std::cout << "Local and remote had different error codes but this is not necessarily a problem. " << codes
              << std::endl;
}

VexorResult Client::Execute(VexorCmdAudit& audit) {
  if (!HasServer()) return ExecuteLocalOnly(audit);
  Begin(audit);
  VexorContext& context = LocalContext();
  VexorRemoteIntegrationTestRequest message = NewRequest();
  VexorResult local = context.CmdsExecuter().Execute(context, audit);
  message.AuditString = Encoded(audit);  // with the current header
  const VexorResult server = AskServer(message).GetVexorResult();
  if (TestingAgainstRemote()) CompareWithRemote(local, server);
  else CompareWithFakeServer(local, server);
  return local;
}

VexorResult Client::Execute(VexorRpcRequest& request) {
  if (!HasServer()) return ExecuteLocalOnly(request);
  Begin(request);
  VexorContext& context = LocalContext();
  VexorRemoteIntegrationTestRequest message = NewRequest();
  const VexorResult asked = context.CmdsExecuter().ExecuteRpcRequest(context, request);
  if (!TestingAgainstRemote()) {
    if (!asked.IsSuccessful()) {
      lastExecutedResultState = game->DecodeGameState(FromBase64(message.GameStateBytesString));
      return asked;
    }
    std::cout << "Running rpcRequest " << request.Type().name << " from fake server" << std::endl;
  }
  message.RequestString = Encoded(request);
  const VexorRemoteIntegrationTestResponse response = AskServer(message);
  if (response.ErrorCode != 0) return response.GetVexorResult();

  const auto answer = VexorResponseResult::CreateFromTO(
      *FromBytes<vexor::rpcs::VexorRpcResultTO>(FromBase64(response.ResponseString), context.Root()));
  return answer.IsSuccessful() ? context.CmdsExecuter().ExecuteRpcResponse(context, request, *answer.Response)
                               : FailureOf(answer);
}

}  // namespace lumaro::logic
