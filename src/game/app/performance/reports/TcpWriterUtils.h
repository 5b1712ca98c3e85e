#pragma once
#include "game/app/logging/CollectorConnection.h"
#include "game/app/performance/reports/JsonWriter.h"
#include "game/config/AppConfig.h"

namespace lumaro {

// The collector of performance reports. Each line has a connection of its own, and no answer is read.
struct TcpWriterUtils {
  // The build's collector. Empty, as in the demo: reports are dropped, and nothing leaves the device.
  static constexpr BuildSetting DefaultHost{"PERFORMANCE_COLLECTOR_HOST"};
  static constexpr int DefaultPort = 443;

  // An empty host is the build's, and port -1 the usual one. Port 443 is encrypted; any other is for tools on this
  // machine, since unencrypted lines do not leave it.
  static CollectorAddress AddressOf(std::string host = {}, int port = -1);

  // Blocks until the line is written. What fails is logged, and the line is lost. False: there is no connection to
  // this collector.
  static bool SendMessage(std::string_view message, const CollectorAddress& address, const std::atomic<bool>& giveUp);
};

// Sends the lines of one of the writers of JsonWriter.h.
template <class Metric>
class ElasticWriter final : public Metric {
 public:
  template <class... A>
  explicit ElasticWriter(CollectorAddress collector, A... arguments)
      : Metric(arguments...), address(std::move(collector)) {}
  void GiveUp() override { givesUp = true; }

 private:
  void ExportJsonAsync(const std::string& message, const std::function<void()>& onComplete,
                       const std::string&) override {
    const bool isReached = address.Host.empty() || TcpWriterUtils::SendMessage(message, address, givesUp);
    if (onComplete) onComplete();
    if (!isReached) throw Error("The collector cannot be reached");  // the other lines would wait as long in vain
  }

  const CollectorAddress address;
  std::atomic<bool> givesUp = false;
};
using CounterElasticWriter = ElasticWriter<CounterJsonWriter>;
using TimersElasticWriter = ElasticWriter<TimersJsonWriter>;
using CpuElasticWriter = ElasticWriter<CpuJsonWriter>;
using BatteryLevelElasticWriter = ElasticWriter<BatteryLevelJsonWriter>;
using FrameRateElasticWriter = ElasticWriter<FrameRateJsonWriter>;
using MemoryElasticWriter = ElasticWriter<MemoryJsonWriter>;
using CameraElasticWriter = ElasticWriter<CameraJsonWriter>;

}  // namespace lumaro
