#pragma once
#include "game/app/logging/CollectorConnection.h"
#include "game/app/performance/reports/JsonWriter.h"
#include "game/config/AppConfig.h"

namespace lumaro {

// Sends lines to the collector of performance reports. Each line uses its own connection. Answers are not read.
struct TcpWriterUtils {
  // The collector's address in the build settings. It is empty in the demo, so reports are not sent.
  static constexpr BuildSetting DefaultHost{"PERFORMANCE_COLLECTOR_HOST"};
  static constexpr int DefaultPort = 443;

  // An empty host means the build's collector, and port -1 the default port. Port 443 is encrypted. Other ports are
  // only allowed for this machine, because their lines are not encrypted.
  static CollectorAddress AddressOf(std::string host = {}, int port = -1);

  // Blocks until the line is written. Errors are logged, and the line is then lost. Returns false if other lines would
  // wait in vain too: the collector is not found or does not answer in time, or the program ends.
  static bool SendMessage(std::string_view message, const CollectorAddress& address, const std::atomic<bool>& giveUp);
};

// Sends the lines of a writer in JsonWriter.h.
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
    const bool goesOn = address.Host.empty() || TcpWriterUtils::SendMessage(message, address, givesUp);
    if (onComplete) onComplete();
    if (!goesOn) throw Error("The collector cannot be reached");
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
