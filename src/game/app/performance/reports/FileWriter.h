#pragma once
#include "game/app/performance/reports/JsonWriter.h"

namespace lumaro {

// Writes a report to <prefix><event>.json, in place of an earlier one. Letters, digits, "-" and "_" of the event's name
// stay, and any other byte becomes "%" and its number, because names come from content. A file that cannot be written
// is left out silently.
void WriteReportFile(const std::string& prefix, const std::string& eventName, const std::string& message);

// Writes the lines of one of the writers of JsonWriter.h. The measurement is not part of a file's name, so each writer
// needs a prefix of its own, such as "reports/memory-".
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
