#include "game/services/analytics/sending/RpcProxyAnalyticsLogger.h"

#include "model/analytics.model.v2.h"
#include "model/analytics.model.v3.h"

namespace lumaro {

template <class Model>
RpcProxyAnalyticsLogger<Model>::RpcProxyAnalyticsLogger(
    Ref<net::RpcClient> client, const ProxyLoggerSettings& settings) {
  if (!client) throw InvalidOperationError("Analytics Client missing");
  sender = New<AnalyticsBatchSender<Model>>(
      std::move(client), AnalyticsInMemoryQueue<Model>(settings.maxBatchSize, settings.maxQueueSize));
  auto growing = [&settings] { return New<ExponentialBackoffDelay>(settings.sendInterval, settings.sendMaxInterval); };
  batchLoop = New<BatchLoop>(sender, New<FixedDelay>(settings.sendInterval), growing(), growing());
}

template <class Model>
void RpcProxyAnalyticsLogger<Model>::LogEvent(const EventStructure& sendEvent) {
  if (auto* event = sendEvent.Is<typename Model::Event>()) sender->Queue.Add(event);
}

template class RpcProxyAnalyticsLogger<ProxyModelV2>;
template class RpcProxyAnalyticsLogger<ProxyModelV3>;

}  // namespace lumaro
