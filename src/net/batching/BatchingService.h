#pragma once
#include "net/batching/AuditCommand.h"
#include "net/hub/GameClock.h"

namespace lumaro::net {

// Collects commands, sends them in one message in the order of Queue, and passes each command its part of the answer. A
// batch succeeds or fails as a whole. Its answer also contains the server's time.
// Derive from AbstractRpcService if the headers of your service are records.
class BatchingService : public Object, public IRpcService {
 public:
  // A batch is sent after this many seconds, or when it has more than this many requests. 0: the value of the hub's
  // configuration.
  float FlushAuditDelaySeconds = 0;
  int FlushAuditsAtCount = 0;
  Signal<const NetworkResponse&> OnPushMessageReceived;
  Callback<> PreFlush;  // called before every flush, even if nothing is queued; it may queue commands

  void Queue(Ref<AuditCommand> cmd);
  void Execute(Ref<AuditCommand> cmd);                 // like Queue, but throws for a command that was used before
  Task<> ExecuteTask(Ref<AuditCommand> cmd);           // ends when the command is answered or cancelled
  TaskHandle ExecuteCoroutine(Ref<AuditCommand> cmd);  // starts ExecuteTask on the hub
  void Flush() final;

  int NumRequestsQueued() const { return static_cast<int>(requestsQueue.size()); }
  int NumRequestsPending() const { return static_cast<int>(reqIdToCommand.size()); }  // queued or sent
  bool Sending() const { return NumRequestsPending() > 0; }
  bool IsSending(int rpcTypeCode) const;  // whether a request of this type is queued or sent

  void SetParent(RpcServices* hub) override;
  void Update() override;
  void OnPause() override;
  void CancelCalls() final;  // commands that were sent already get no callback any more
  void OnPushMessage(const NetworkResponse& message) override;

 protected:
  explicit BatchingService(Ref<ISynchronizedClock> serverClock) : Clock(std::move(serverClock)) {}
  virtual void ReceivedBatchRespError(const RpcError& error) { ReceivedUnhandledError(error); }

  // The gateway's header, in both directions. If ReceiveServerClientHeader returns false, the answer is ignored.
  virtual void PopulateClientServerHeader(ClientServerMessageHeader& header) { header.service = ServiceName(); }
  virtual bool ReceiveServerClientHeader(const ServerClientMessageHeader& header);
  virtual void PopulateBatchRequest(BatchRequest& batch);  // sets id, time, version and header
  // Whether a batch may be dropped if it could not be sent in time. Its commands are then cancelled.
  virtual bool CanBatchesExpire() const { return true; }

  // The headers of batches and requests, as bytes. By default they are empty.
  virtual Bytes WriteBatchHeader() { return {}; }
  virtual void ReadBatchHeader(const Bytes& header) {}
  virtual Ptr<ProtoItem> WriteRequest(AuditCommand& cmd, Bytes& header) { return cmd.GetRequestBody(); }
  virtual void ReadResponseHeader(const Bytes& header) {}

  const Ref<ISynchronizedClock> Clock;

 private:
  void ExecCmd(AuditCommand& cmd);
  Ptr<BatchRequest> TakeBatch();
  void OnResponse(int batchId, const NetworkResponse& response);
  void ProcessBatchResp(int batchId, const BatchResponse& answer);
  void ProcessResponse(const rpc::Response& response, const Ptr<RpcError>& batchError);
  Ref<AuditCommand> TakeCommand(int requestId);
  void WithBatch(int batchId, const std::function<void(AuditCommand&)>& tell);

  int rpcSequenceId = 0;  // shared by requests and batches
  std::vector<Ref<AuditCommand>> cmdQueue;
  bool processingCmd = false;
  List<rpc::Request> requestsQueue;
  OrderedMap<int, Ref<AuditCommand>> reqIdToCommand;
  std::unordered_map<int, std::vector<int>> batchToReqIds;  // batches that wait for an answer
  std::optional<DateTime> batchExpiryTimeout;               // counts from the batch's first request
  float secondsWaited = 0;
  bool flushNextFrame = false;
};

}  // namespace lumaro::net
