#pragma once
#include <deque>

#include "game/services/analytics/DynamicEvent.h"
#include "game/services/analytics/sending/BatchLoop.h"
#include "model/analyticsproxy.commands.v2.fwd.h"
#include "net/clients/RpcClient.h"

namespace lumaro {

// Events that wait for the server, in memory only. When there are too many, the oldest go.
class AnalyticsInMemoryQueue {
 public:
  using Batch = analyticsproxy::commands::v2::SendAnalyticEventReq;

  AnalyticsInMemoryQueue(int maxBatchSize, int maxQueueSize) : maxBatchSize(maxBatchSize), maxQueueSize(maxQueueSize) {}
  void Add(AnalyticEvent item);
  Ptr<Batch> Current();  // the same until the server has taken it; none: nothing waits
  void ServerOk() { current = nullptr; }
  int Count() const { return static_cast<int>(queue.size()); }  // without those of the current batch

 private:
  int maxBatchSize, maxQueueSize;
  std::deque<AnalyticEvent> queue;
  Ptr<Batch> current;
};

// Empties that queue, a batch at a time. Without a server a batch counts as taken.
class AnalyticsBatchSender final : public Object, public IBatchSender {
 public:
  AnalyticsBatchSender(Ref<net::RpcClient> client, AnalyticsInMemoryQueue queue)
      : Queue(std::move(queue)), client(std::move(client)) {}
  Task<SendResult> Send(CancellationToken cancellationToken) override;

  AnalyticsInMemoryQueue Queue;
  int SendTotal = 0, SendSuccess = 0, SendFailure = 0;  // events, for each attempt; being offline is no failure

 private:
  Task<SendResult> SendBatch(Ptr<AnalyticsInMemoryQueue::Batch> batch, CancellationToken cancellationToken);

  Ref<net::RpcClient> client;
};

}  // namespace lumaro
