#pragma once
#include "core/time/Clock.h"
#include "net/batching/AuditCommand.h"

namespace lumaro::net {

// Collects commands, sends them as one message in the order they were handed in, and gives each its part of the answer.
// A batch succeeds or fails as a whole. Its answer also tells the server's time.
// A service that wants its headers as records derives from AbstractRpcService.
class BatchingService : public Object, public IRpcService {
 public:
  // A batch leaves after so many seconds, or with more than so many requests. 0: as the hub is configured.
  float FlushAuditDelaySeconds = 0;
  int FlushAuditsAtCount = 0;
  Signal<const NetworkResponse&> OnPushMessageReceived;
  Callback<> PreFlush;  // called before every flush, also of an empty queue; it may hand in commands

  void Queue(Ref<AuditCommand> cmd);
  void Execute(Ref<AuditCommand> cmd);                 // the same, but refuses a command that is under way or answered
  Task<> ExecuteTask(Ref<AuditCommand> cmd);           // ends when it is answered or cancelled
  TaskHandle ExecuteCoroutine(Ref<AuditCommand> cmd);  // that task, started on the hub
  void Flush() final;

  int NumRequestsQueued() const { return static_cast<int>(requestsQueue.size()); }
  int NumRequestsPending() const { return static_cast<int>(reqIdToCommand.size()); }  // queued or sent
  bool Sending() const { return NumRequestsPending() > 0; }

  void SetParent(RpcServices* hub) override;
  void Update() override;
  void OnPause() override;
  void CancelCalls() final;  // what has left gets no callback any more
  void OnPushMessage(const NetworkResponse& message) override;

 protected:
  explicit BatchingService(Ref<ISynchronizedClock> serverClock) : Clock(std::move(serverClock)) {}
  virtual void ReceivedBatchRespError(const RpcError& error) { ReceivedUnhandledError(error); }

  // The gateway's header, there and back; an answer whose header is not accepted is dropped.
  virtual void PopulateClientServerHeader(ClientServerMessageHeader& header) { header.service = ServiceName(); }
  virtual bool ReceiveServerClientHeader(const ServerClientMessageHeader& header);
  virtual void PopulateBatchRequest(BatchRequest& batch);  // its id, time, version and header
  // Whether the server can do without a batch that could not leave in time. Then its commands are cancelled.
  virtual bool CanBatchesExpire() const { return true; }

  // The headers of batches and requests, as bytes. Unless a service has something to say they are there, and empty.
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

  int rpcSequenceId = 0;  // of requests and batches alike
  std::vector<Ref<AuditCommand>> cmdQueue;
  bool processingCmd = false;
  List<rpc::Request> requestsQueue;
  OrderedMap<int, Ref<AuditCommand>> reqIdToCommand;
  std::unordered_map<int, std::vector<int>> batchToReqIds;  // in flight
  std::optional<DateTime> batchExpiryTimeout;               // counts from its first request
  float secondsWaited = 0;
  bool flushNextFrame = false;
};

}  // namespace lumaro::net
