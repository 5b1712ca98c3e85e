#pragma once
#include "game/services/analytics/AnalyticsLoggerManager.h"
#include "game/services/analytics/sending/AnalyticsBatchSender.h"

namespace lumaro {

// The logger that delivers: it collects events and sends them to the server from time to time. A batch that was not
// taken is sent again, after ever longer pauses. What is left when it stops is lost.
class RpcProxyAnalyticsLogger final : public Object, public IAnalyticsLogger {
 public:
  static constexpr const char* ServiceName = "analyticsproxyservicev2";
  struct Settings {
    TimeSpan sendInterval = TimeSpan::FromSeconds(10), sendMaxInterval = TimeSpan::FromSeconds(60);
    int maxBatchSize = 10, maxQueueSize = 100;
  };

  RpcProxyAnalyticsLogger(Ref<net::RpcClient> client, const Settings& settings);

  void Start() { batchLoop->Start(); }
  void Stop() { batchLoop->Stop(); }
  void LogEvent(const AnalyticEvent& sendEvent) override { sender->Queue.Add(sendEvent); }
  void Flush() override { batchLoop->Flush(); }
  const AnalyticsBatchSender& Sender() const { return *sender; }  // has the counts

 private:
  Ref<AnalyticsBatchSender> sender;
  Ref<BatchLoop> batchLoop;
};

}  // namespace lumaro
