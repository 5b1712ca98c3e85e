#pragma once
#include "game/services/analytics/AnalyticsLoggerManager.h"
#include "game/services/analytics/sending/AnalyticsBatchSender.h"

namespace lumaro {

struct ProxyLoggerSettings {
  TimeSpan sendInterval = TimeSpan::FromSeconds(10), sendMaxInterval = TimeSpan::FromSeconds(60);
  int maxBatchSize = 10, maxQueueSize = 100;
};

// Collects the events of one model, and sends them to the server at intervals. A batch that was not accepted is sent
// again, after longer and longer pauses. Events that are left when it stops are lost.
template <class Model>
class RpcProxyAnalyticsLogger final : public Object, public IAnalyticsLogger, public IManagedAnalyticsLogger {
 public:
  RpcProxyAnalyticsLogger(Ref<net::RpcClient> client, const ProxyLoggerSettings& settings);

  void Start() override { batchLoop->Start(); }
  void Stop() override { batchLoop->Stop(); }
  void LogEvent(const EventStructure& sendEvent) override;  // ignores an event of the other model
  void Flush() override { batchLoop->Flush(); }

  const AnalyticsBatchSender<Model>& Sender() const { return *sender; }  // contains the counts of sent events
  int QueueCount() const { return sender->Queue.Count(); }

 private:
  Ref<AnalyticsBatchSender<Model>> sender;
  Ref<BatchLoop> batchLoop;
};

}  // namespace lumaro
