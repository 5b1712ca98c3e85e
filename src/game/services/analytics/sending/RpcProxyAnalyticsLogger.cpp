#include "game/services/analytics/sending/RpcProxyAnalyticsLogger.h"

namespace lumaro {

RpcProxyAnalyticsLogger::RpcProxyAnalyticsLogger(Ref<net::RpcClient> client, const Settings& settings)
    : sender(New<AnalyticsBatchSender>(
          std::move(client), AnalyticsInMemoryQueue(settings.maxBatchSize, settings.maxQueueSize))) {
  auto growing = [&settings] { return New<ExponentialBackoffDelay>(settings.sendInterval, settings.sendMaxInterval); };
  batchLoop = New<BatchLoop>(sender, New<FixedDelay>(settings.sendInterval), growing(), growing());
}

}  // namespace lumaro
