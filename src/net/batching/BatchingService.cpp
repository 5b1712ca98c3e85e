#include "net/batching/BatchingService.h"

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "net/hub/RpcServices.h"

namespace lumaro::net {

static constexpr float DefaultValue_FlushAuditDelaySeconds = 5;
static constexpr int DefaultValue_FlushAuditsAtCount = 10;

template <class Number>
static Number FirstGiven(Number own, Number configured, Number usual) {
  return own > 0 ? own : configured > 0 ? configured : usual;
}

void BatchingService::SetParent(RpcServices* hub) {
  IRpcService::SetParent(hub);
  FlushAuditDelaySeconds =
      FirstGiven(FlushAuditDelaySeconds, hub->Config->FlushAuditDelaySeconds, DefaultValue_FlushAuditDelaySeconds);
  FlushAuditsAtCount = FirstGiven(FlushAuditsAtCount, hub->Config->FlushAuditsAtCount, DefaultValue_FlushAuditsAtCount);
}

// ---- Queueing commands

void BatchingService::Execute(Ref<AuditCommand> cmd) {
  if (!cmd) throw MissingArgumentError("cmd");
  bool underWay = cmd->CallStatus && cmd->CallStatus->Status() != NetworkCallStatus::Cancelled;
  for (const auto& [id, pending] : reqIdToCommand) underWay |= pending == cmd;
  if (underWay) throw InvalidOperationError("Command already in call queue.");
  cmd->CallStatus = nullptr;
  Queue(std::move(cmd));
}

Task<> BatchingService::ExecuteTask(Ref<AuditCommand> cmd) {
  Execute(cmd);
  co_await cmd->WaitForOutcome();
}

TaskHandle BatchingService::ExecuteCoroutine(Ref<AuditCommand> cmd) {
  return Parent().StartCoroutine(ExecuteTask(std::move(cmd)));
}

// Building a command may queue further commands. They are processed after it.
void BatchingService::Queue(Ref<AuditCommand> cmd) {
  if (cmd) cmdQueue.push_back(std::move(cmd));
  if (std::exchange(processingCmd, true)) return;
  try {
    while (!cmdQueue.empty()) {
      const Ref<AuditCommand> next = cmdQueue.front();
      cmdQueue.erase(cmdQueue.begin());
      if (next) ExecCmd(*next);
    }
  } catch (...) {
    processingCmd = false;
    throw;
  }
  processingCmd = false;
}

void BatchingService::ExecCmd(AuditCommand& cmd) {
  RpcServices& hub = Parent();
  cmd.Service = this;
  auto request = New<rpc::Request>();
  request->id = ++rpcSequenceId;
  request->rpcType = cmd.RpcTypeCode();
  const Ptr<ProtoItem> body = WriteRequest(cmd, request->header.emplace());
  if (!body) return;
  request->body = ToBytes(*body);
  hub.Log.LogRequest(cmd, body, request->id, request->body->size());
  if (hub.IsMocked()) return cmd.AnswerMocked();
  if (requestsQueue.empty())
    batchExpiryTimeout = CanBatchesExpire() ? hub.Now() + hub.Config->ExpiryTime() : DateTime::FromDate(9999, 12, 31);
  requestsQueue.Add(request);
  reqIdToCommand[request->id] = &cmd;
  if (cmd.GetFlushMode() == FlushMode::NextFrame) flushNextFrame = true;
  if (cmd.GetFlushMode() == FlushMode::Immediate || NumRequestsQueued() > FlushAuditsAtCount) Flush();
}

// ---- Sending

// The timer stops while a batch waits for its answer. On a slow network, this gives fewer and larger batches.
void BatchingService::Update() {
  if (requestsQueue.empty()) return;
  if (batchToReqIds.empty()) secondsWaited += FrameClock::Current().DeltaTime();
  if (flushNextFrame || secondsWaited >= FlushAuditDelaySeconds) Flush();
}

void BatchingService::OnPause() {
  if (!Parent().Config->NetConfig->skipFlushOnPause) Flush();
}

void BatchingService::PopulateBatchRequest(BatchRequest& batch) {
  batch.id = ++rpcSequenceId;
  batch.timestamp = Clock->Now().UnixMilliseconds();
  batch.clientVersion = Parent().AppVersion;
  batch.batchHeader = WriteBatchHeader();
}

Ptr<BatchRequest> BatchingService::TakeBatch() {
  secondsWaited = 0;
  flushNextFrame = false;
  auto batch = New<BatchRequest>();

  if (const Authentication* authentication = Parent().Authentication())
    batch->authenticationTicket = authentication->Ticket();
  PopulateBatchRequest(*batch);
  batch->requests.swap(requestsQueue);
  return batch;
}

bool BatchingService::IsSending(int rpcTypeCode) const {
  return std::ranges::any_of(
      reqIdToCommand, [&](const auto& pending) { return pending.second->RpcTypeCode() == rpcTypeCode; });
}

void BatchingService::Flush() {
  if (PreFlush) PreFlush();
  if (requestsQueue.empty()) return;
  RpcServices& hub = Parent();
  const Ptr<BatchRequest> batch = TakeBatch();
  const int batchId = batch->id;
  for (const rpc::Request& request : batch->requests) batchToReqIds[batchId].push_back(request.id);
  hub.Log.LogBatch(ServiceName(), *batch);

  const NetworkResponseListener listener{
      .OnNetworkResponse = {this, [this, batchId](const NetworkResponse& response) { OnResponse(batchId, response); }},
      .OnCancelled = {
          this, [this, batchId](NetworkCallCancelledReason) { WithBatch(batchId, &AuditCommand::ReceivedCancelled); }}};
  const Ptr<ClientServerMessageHeader> header = hub.HeaderHandler().CreateClientServerHeader(ServiceName());
  PopulateClientServerHeader(*header);
  const Ref<NetworkCall> call = hub.Send({header, ToBytes(*batch)}, listener, batchExpiryTimeout);
  for (const rpc::Request& request : batch->requests)
    if (const Ref<AuditCommand>* cmd = reqIdToCommand.Find(request.id)) (*cmd)->CallStatus = call;
}

// ---- Answers

bool BatchingService::ReceiveServerClientHeader(const ServerClientMessageHeader& header) {
  return Parent().HeaderHandler().ReceiveServerClientHeader(header);
}

void BatchingService::OnResponse(int batchId, const NetworkResponse& response) {
  const ServerClientMessageHeader& header = *response.header;
  if (header.status == GatewayStatus::GW_SERVICE_FAILED)
    return WithBatch(
        batchId, [error = ServiceFailedError(ServiceName())](AuditCommand& cmd) { cmd.ReceivedError(error); });
  if (!ReceiveServerClientHeader(header)) return;
  // Read as an answer without responses. Each command then fails, so the player is not left waiting.
  if (response.payload.empty())
    Logger::WarnCh(LOG_CH, "Missing payload from NetworkResponse", "token=", header.tokenid,
                   "status=", NameOf(header.status), "version=", header.version);
  ProcessBatchResp(batchId, *FromBytes<BatchResponse>(response.payload));
}

void BatchingService::ProcessBatchResp(int batchId, const BatchResponse& answer) {
  Ptr<RpcError> batchError = answer.error;
  for (const rpc::Response& response : answer.responses)
    if (response.error && !batchError)
      batchError = MakeRpcError(ClientRpcErrorCodes::RpcFailedInBatch, "Batch has failures");
  if (!batchError) {
    if (answer.serverTime > 0) Clock->SyncTo(DateTime::FromUnixMilliseconds(answer.serverTime));
    if (answer.batchHeader) ReadBatchHeader(*answer.batchHeader);
  }
  // Refused commands come first. The others fail only because of them, and people read the first error.
  for (const bool isRefused : {true, false})
    for (const rpc::Response& response : answer.responses)
      if (bool(response.error) == isRefused) ProcessResponse(response, batchError);
  WithBatch(batchId, [&](AuditCommand& leftOut) {
    leftOut.ReceivedError(
        answer.error ? answer.error : MakeRpcError(ClientRpcErrorCodes::MissingResponse, "missing-response"));
  });
  if (answer.error) ReceivedBatchRespError(*answer.error);
}

void BatchingService::ProcessResponse(const rpc::Response& response, const Ptr<RpcError>& batchError) {
  const Ref<AuditCommand> cmd = TakeCommand(response.id);
  if (!cmd) return;
  if (response.error || batchError) return cmd->ReceivedError(response.error ? response.error : batchError);
  if (response.header) ReadResponseHeader(*response.header);
  cmd->ReceivedResponseBody(response.body);
  cmd->HandleComplete();
}

Ref<AuditCommand> BatchingService::TakeCommand(int requestId) {
  const Ref<AuditCommand>* pending = reqIdToCommand.Find(requestId);
  const Ref<AuditCommand> cmd = pending ? *pending : nullptr;
  reqIdToCommand.erase(requestId);
  return cmd;
}

// Removes the batch and calls `tell` for its commands that have no result yet. Each call may cancel the remaining ones.
void BatchingService::WithBatch(int batchId, const std::function<void(AuditCommand&)>& tell) {
  const auto batch = batchToReqIds.extract(batchId);
  if (!batch) return;
  for (int requestId : batch.mapped())
    if (const Ref<AuditCommand> cmd = TakeCommand(requestId)) tell(*cmd);
}

void BatchingService::CancelCalls() {
  std::vector<Ref<AuditCommand>> pending;
  for (const auto& [id, cmd] : reqIdToCommand) pending.push_back(cmd);
  for (const Ref<AuditCommand>& cmd : pending)
    if (cmd) cmd->Cancel();
  requestsQueue.Clear();
  reqIdToCommand.clear();
  batchToReqIds.clear();
}

void BatchingService::OnPushMessage(const NetworkResponse& message) {
  if (OnPushMessageReceived.GetInvocationList().empty()) IRpcService::OnPushMessage(message);
  OnPushMessageReceived.Dispatch(message);
}

}  // namespace lumaro::net
