#include "game/app/performance/recording/SamplingRecorders.h"

#include "engine/app/Application.h"
#include "engine/app/EngineClock.h"
#include "engine/app/Profiler.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/Screen.h"

namespace lumaro {

static constexpr float kUsualRefreshRate = 60;  // used when the screen does not report its refresh rate
static constexpr float kLeastTimeScale = 0.01f;

float FrameRateRecorder::GetUnscaledDeltaTimeWorkaround() {
  const EngineClock& clock = EngineClock::Current();
  if (Application::Platform() != kAndroid) return clock.UnscaledDeltaTime();
  if (clock.timeScale == 1) return clock.DeltaTime();
  const float reported =
      clock.timeScale > kLeastTimeScale ? clock.DeltaTime() / clock.timeScale : clock.UnscaledDeltaTime();
  return QuantizeByPossibleVsyncTime(reported, Screen::RefreshRate());
}

float FrameRateRecorder::QuantizeByPossibleVsyncTime(float reportedTime, float screenRefreshRate) {
  const float refresh = 1 / (screenRefreshRate > 0 ? screenRefreshRate : kUsualRefreshRate);
  return refresh * std::nearbyint(std::max(reportedTime, refresh) / refresh);
}

void FrameRateRecorder::Collect() {
  const float seconds = GetUnscaledDeltaTimeWorkaround();
  if (seconds > 0) ForEachActive([seconds](FrameBucket& event) { event.Frames.push_back(seconds); });
}

void MemoryRecorder::Collect() {
  if (std::ranges::none_of(events, [](const auto& event) { return static_cast<MemoryBucket&>(*event).Active; })) return;
  const double now = FrameClock::Current().RealtimeSinceStartup();
  if (now >= unusedCountedAt + 1) {
    unusedCountedAt = now;
    unused = Profiler::UnusedReservedMemory();
  }
  const std::int64_t reserved = Profiler::ReservedMemory();
  const MemoryBucket::Frame frame{
      .NativeHeapSize = reserved,
      .NativeUsedHeapSize = reserved - unused,
      .NativeUnusedHeapSize = unused,
      .GraphicsMemory = Profiler::GraphicsMemory()};
  ForEachActive([&frame](MemoryBucket& event) { event.Frames.push_back(frame); });
}

BatteryLevelRecorder::BatteryLevelRecorder(float interval)
    : recordInterval(interval), isSupported(SystemInfo::BatteryLevel() > -1) {}

void BatteryLevelRecorder::Collect() {
  if (!isSupported) return;
  const float seconds = EngineClock::Current().UnscaledDeltaTime();
  TotalRecordTime += seconds;
  timeSinceLastRecording += seconds;
  if (timeSinceLastRecording <= recordInterval) return;
  timeSinceLastRecording = 0;
  const float level = SystemInfo::BatteryLevel();
  ForEachActive([level](BatteryLevelBucket& event) { event.BatteryLevels.push_back(level); });
}

RecorderEvents BatteryLevelRecorder::Reset() {
  timeSinceLastRecording = 0;
  return IRecorder::Reset();
}

CameraRecorder::CameraRecorder(Camera* camera) : cam(camera ? camera : Camera::Main()) {}

RecorderEventData CameraRecorder::WithCamera(RecorderEventData customEventData) const {
  customEventData["camera"] = cam->Name();
  return customEventData;
}

void CameraRecorder::Start(const std::string& eventName, const RecorderEventData& customEventData) {
  if (cam) SamplingRecorder::Start(eventName, WithCamera(customEventData));
}

void CameraRecorder::Stop(const std::string& eventName, const RecorderEventData& customEventData) {
  if (cam) SamplingRecorder::Stop(eventName, WithCamera(customEventData));
}

void CameraRecorder::Collect() {
  if (!cam) return;
  const Vec3 position = cam->Placement()->Position(), forward = cam->Placement()->Forward();
  ForEachActive([&](CameraBucket& event) {
    event.Position.push_back(position);
    event.Forward.push_back(forward);
  });
}

CpuRecorder::CpuRecorder() : isSupported(SystemInfo::ProcessorFrequency() > 0) {}

void CpuRecorder::Collect() {
  if (!isSupported) return;
  const int frequency = SystemInfo::ProcessorFrequency();
  ForEachActive([frequency](CpuBucket& event) { event.Frequencies.push_back(frequency); });
}

}  // namespace lumaro
