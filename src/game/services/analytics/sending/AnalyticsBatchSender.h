#pragma once
#include <deque>

#include "game/services/analytics/sending/BatchLoop.h"
#include "game/services/analytics/sending/ProxyModels.h"
#include "net/hub/RpcClient.h"

namespace lumaro {

// The events that wait to be sent. They are only kept in memory. If there are too many, the oldest are removed.
template <class Model>
class AnalyticsInMemoryQueue {
 public:
  using Batch = typename Model::Request;
  AnalyticsInMemoryQueue(int maxBatchSize, int maxQueueSize) : maxBatchSize(maxBatchSize), maxQueueSize(maxQueueSize) {}

  void Add(Ptr<typename Model::Event> item);
  Ptr<Batch> Current();  // stays the same until the server has accepted it; null if no event waits
  void ServerOk() { current = nullptr; }
  int Count() const { return static_cast<int>(queue.size()); }  // without the events of the current batch

 private:
  int maxBatchSize, maxQueueSize;
  std::deque<Ptr<typename Model::Event>> queue;
  Ptr<Batch> current;
};

// Sends the events of the queue in batches. In a session without a server, a batch counts as accepted.
template <class Model>
class AnalyticsBatchSender final : public Object, public IBatchSender {
 public:
  AnalyticsBatchSender(Ref<net::RpcClient> client, AnalyticsInMemoryQueue<Model> queue)
      : Queue(std::move(queue)), client(std::move(client)) {}

  bool HasSomethingToSend() override { return static_cast<bool>(Queue.Current()); }
  Task<SendResult> Send(CancellationToken cancellationToken) override;

  AnalyticsInMemoryQueue<Model> Queue;
  // Counts the events of each attempt; being offline is no failure.
  int SendTotal = 0, SendSuccess = 0, SendFailure = 0;

 private:
  Task<SendResult> SendBatch(Ptr<typename Model::Request> batch, CancellationToken cancellationToken);
  void CountFailure(int count, const net::RpcResult<typename Model::Response>& answer);

  Ref<net::RpcClient> client;
};

}  // namespace lumaro
