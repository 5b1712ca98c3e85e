#include "game/services/analytics/sending/AnalyticsBatchSender.h"

#include "model/analytics.model.v2.h"
#include "model/analyticsproxy.commands.v2.h"

namespace lumaro {

using Batch = AnalyticsInMemoryQueue::Batch;
using net::RpcStatus;

void AnalyticsInMemoryQueue::Add(AnalyticEvent item) {
  queue.push_back(std::move(item));
  if (Count() > maxQueueSize) queue.pop_front();
}

Ptr<Batch> AnalyticsInMemoryQueue::Current() {
  if (current || queue.empty()) return current;
  current = New<Batch>();
  for (int left = std::min(maxBatchSize, Count()); left > 0; --left) {
    current->analyticEvents.Add(std::move(queue.front()));
    queue.pop_front();
  }
  return current;
}

Task<IBatchSender::SendResult> AnalyticsBatchSender::Send(CancellationToken cancellationToken) {
  while (const Ptr<Batch> batch = Queue.Current()) {
    const SendResult result = co_await SendBatch(batch, cancellationToken);
    if (result != SendResult::Success) co_return result;
  }
  co_return SendResult::Success;
}

Task<IBatchSender::SendResult> AnalyticsBatchSender::SendBatch(Ptr<Batch> batch, CancellationToken cancellationToken) {
  const int count = static_cast<int>(batch->analyticEvents.size());
  SendTotal += count;
  const auto answer =
      co_await client->SendAsync<analyticsproxy::commands::v2::SendAnalyticEventResp>(batch, {cancellationToken});
  if (answer.Status == RpcStatus::Offline) co_return SendResult::Offline;
  if (answer.Status != RpcStatus::Ok && answer.Status != RpcStatus::Mock) {
    SendFailure += count;
    co_return SendResult::Error;
  }
  Queue.ServerOk();
  SendSuccess += count;
  co_return SendResult::Success;
}

}  // namespace lumaro
