#include "game/services/analytics/sending/AnalyticsBatchSender.h"

#include "model/analytics.model.v2.h"
#include "model/analytics.model.v3.h"
#include "model/analyticsproxy.commands.v2.h"
#include "model/analyticsproxy.commands.v3.h"

namespace lumaro {

using net::RpcStatus;

template <class Model>
void AnalyticsInMemoryQueue<Model>::Add(Ptr<typename Model::Event> item) {
  queue.push_back(std::move(item));
  if (Count() > maxQueueSize) queue.pop_front();
}

template <class Model>
Ptr<typename Model::Request> AnalyticsInMemoryQueue<Model>::Current() {
  if (current || queue.empty()) return current;
  current = New<Batch>();
  for (int left = std::min(maxBatchSize, Count()); left > 0; --left) {
    current->analyticEvents.Add(std::move(queue.front()));
    queue.pop_front();
  }
  return current;
}

template <class Model>
Task<IBatchSender::SendResult> AnalyticsBatchSender<Model>::Send(CancellationToken cancellationToken) {
  while (const auto batch = Queue.Current()) {
    const SendResult result = co_await SendBatch(batch, cancellationToken);
    if (result != SendResult::Success) co_return result;
  }
  co_return SendResult::Success;
}

template <class Model>
Task<IBatchSender::SendResult> AnalyticsBatchSender<Model>::SendBatch(
    Ptr<typename Model::Request> batch, CancellationToken cancellationToken) {
  const int count = static_cast<int>(batch->analyticEvents.size());
  SendTotal += count;
  const auto answer = co_await client->template SendAsync<typename Model::Response>(batch, {cancellationToken});
  if (answer.Status == RpcStatus::Offline) co_return SendResult::Offline;
  if (answer.Status != RpcStatus::Ok && answer.Status != RpcStatus::Mock) {
    CountFailure(count, answer);
    co_return SendResult::Error;
  }
  Queue.ServerOk();
  SendSuccess += count;
  co_return SendResult::Success;
}

// All events of a failed batch count at once, so the number may jump over the threshold.
template <class Model>
void AnalyticsBatchSender<Model>::CountFailure(int count, const net::RpcResult<typename Model::Response>& answer) {
  const bool wasBelowThreshold = SendFailure < Model::kWarnThreshold;
  SendFailure += count;
  if (!wasBelowThreshold || SendFailure < Model::kWarnThreshold) return;
  const std::string error =
      answer.Error ? Concat(answer.Error->code, " ", answer.Error->name, " ", answer.Error->message) : "";
  Logger::WarnCh(kAnalyticsChannel, "Check analytics proxy. Multiple Send Failures", EnumName(answer.Status), error);
}

template class AnalyticsInMemoryQueue<ProxyModelV2>;
template class AnalyticsInMemoryQueue<ProxyModelV3>;
template class AnalyticsBatchSender<ProxyModelV2>;
template class AnalyticsBatchSender<ProxyModelV3>;

}  // namespace lumaro
