#include "game/app/performance/reports/JsonWriter.h"

#include <numeric>

#include "engine/app/Application.h"
#include "engine/app/SystemInfo.h"
#include "game/app/performance/reports/ReportStatistics.h"

namespace lumaro {

WriterTools::WriterTools() {
  auto add = [this](const char* key, ReportValue value) { baseFields.Add(key, std::move(value)); };
  add("deviceType", std::string(EnumName(SystemInfo::DeviceType())));
  add("platform", std::string(Application::PlatformName()));
  add("os", SystemInfo::OperatingSystem());
  add("graphicsDeviceName", SystemInfo::GraphicsDeviceName());
  add("graphicsDeviceVendor", SystemInfo::GraphicsDeviceVendor());
  add("graphicsApi", std::string(EnumName(SystemInfo::GraphicsDeviceType())));
  add("concurrentRendering", SystemInfo::GraphicsMultiThreaded());
  add("shaderLevel", SystemInfo::GraphicsShaderLevel());
  add("model", SystemInfo::DeviceModel());
  add("systemMemorySize", SystemInfo::SystemMemorySize());
  add("graphicsMemorySize", SystemInfo::GraphicsMemorySize());
  add("processorCount", SystemInfo::ProcessorCount());
  add("processorFrequency", SystemInfo::ProcessorFrequency());
  add("processorType", SystemInfo::ProcessorType());
  add("engineVersion", std::string(Application::EngineVersion()));
}

ReportFields WriterTools::CreateFields(
    const std::string& eventType, const std::string& eventName, const RecorderEventData& gameData,
    const RecorderEventData& customEventData) const {
  ReportFields fields = baseFields;
  fields.Add("type", eventType);
  fields.Add("event", eventName);
  for (const RecorderEventData* data : {&gameData, &customEventData})
    for (const auto& [key, value] : *data) fields.Add(key, value);
  return fields;
}

void JsonWriter::WriteAsync(const RecorderEvents& recorderEvents, const std::function<void()>& onComplete,
                            const RecorderEventData& gameData) {
  for (const auto& event : recorderEvents) {
    ReportFields fields = writerTools.CreateFields(eventType, event->EventName, gameData, event->CustomEventData);
    AddValues(*event, fields);
    ExportJsonAsync(WriteReportLine(fields), onComplete, event->EventName);
  }
}

template <class Bucket>
static const Bucket& BucketOf(const RecorderEvent& event) {
  if (auto* bucket = dynamic_cast<const Bucket*>(&event)) return *bucket;
  throw Error(Concat("'", event.EventName, "' was recorded by another recorder than this writer reads"));
}

void CounterJsonWriter::AddValues(const RecorderEvent& event, ReportFields& fields) const {
  fields.Add("count", Concat(BucketOf<CountBucket>(event).Count));
}

void TimersJsonWriter::AddValues(const RecorderEvent& event, ReportFields& fields) const {
  const auto& timer = BucketOf<TimerBucket>(event);
  const double noAverage = std::numeric_limits<double>::quiet_NaN();
  fields.Add("time", timer.TotalMs / 1000);
  fields.Add("totalTimeMs", timer.TotalMs);
  fields.Add("maxTimeMs", timer.MaxMs);
  fields.Add("averageTimeMs", timer.Count == 0 ? noAverage : timer.TotalMs / timer.Count);
}

void CpuJsonWriter::AddValues(const RecorderEvent& event, ReportFields& fields) const {
  const auto& frequencies = BucketOf<CpuBucket>(event).Frequencies;
  const std::int64_t sum = std::accumulate(frequencies.begin(), frequencies.end(), std::int64_t{0});
  const auto count = static_cast<std::int64_t>(frequencies.size());
  fields.Add("averageFrequency", static_cast<std::int32_t>(count == 0 ? 0 : sum / count));
}

void BatteryLevelJsonWriter::AddValues(const RecorderEvent& event, ReportFields& fields) const {
  const auto& levels = BucketOf<BatteryLevelBucket>(event).BatteryLevels;
  fields.Add("totalConsumption", levels.size() < 2 ? 0.0f : levels.back() - levels.front());
}

void FrameRateJsonWriter::AddValues(const RecorderEvent& event, ReportFields& fields) const {
  const auto& frames = BucketOf<FrameBucket>(event).Frames;
  const float averageTime = FrameRateWriterTools::GetAverageFrameTime(frames);
  fields.Add("averageFrameTime", averageTime);
  fields.Add("averageFPS", averageTime > 0 ? 1 / averageTime : std::numeric_limits<float>::infinity());
  if (outputAllFrames) fields.Add("allFrames", FrameRateWriterTools::AggregateFrames(frames));
  FrameRateWriterTools::AddFrameRateBuckets(frames, fields);
}

void MemoryJsonWriter::AddValues(const RecorderEvent& event, ReportFields& fields) const {
  AddMemoryStats(BucketOf<MemoryBucket>(event), fields);
}

void CameraJsonWriter::AddValues(const RecorderEvent& event, ReportFields& fields) const {
  const auto& camera = BucketOf<CameraBucket>(event);
  fields.Add("position", CameraWriterTools::AggregatePositions(camera.Position));
  fields.Add("forward", CameraWriterTools::AggregateForwards(camera.Forward));
}

}  // namespace lumaro
