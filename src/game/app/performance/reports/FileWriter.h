#pragma once
#include "game/app/performance/reports/JsonWriter.h"

namespace lumaro {

// Writes a report to <prefix><event>.json and replaces an existing file. Each "/" in the event's name becomes "_",
// because the name can come from the content and must not lead to another folder. Errors are ignored.
void WriteReportFile(const std::string& prefix, const std::string& eventName, const std::string& message);

// Writes the lines of a writer in JsonWriter.h to files. Each kind of measurement needs its own prefix, such as
// "reports/memory-", because the file name does not contain the kind.
template <class Metric>
class FileWriter final : public Metric {
 public:
  template <class... A>
  explicit FileWriter(std::string filePath, A... arguments)
      : Metric(arguments...), outputFilePath(std::move(filePath)) {}

 private:
  void ExportJsonAsync(const std::string& message, const std::function<void()>& onComplete,
                       const std::string& eventName) override {
    WriteReportFile(outputFilePath, eventName, message);
    if (onComplete) onComplete();
  }

  const std::string outputFilePath;
};
using CounterFileWriter = FileWriter<CounterJsonWriter>;
using TimersFileWriter = FileWriter<TimersJsonWriter>;
using CpuFileWriter = FileWriter<CpuJsonWriter>;
using BatteryLevelFileWriter = FileWriter<BatteryLevelJsonWriter>;
using FrameRateFileWriter = FileWriter<FrameRateJsonWriter>;
using MemoryFileWriter = FileWriter<MemoryJsonWriter>;
using CameraFileWriter = FileWriter<CameraJsonWriter>;

}  // namespace lumaro
