#pragma once
#include "core/math/Vec.h"
#include "engine/render/Camera.h"
#include "game/app/performance/recording/IRecorder.h"

namespace lumaro {

// An event that takes a sample in every frame while it is active.
struct SampledEvent : RecorderEvent {
  using RecorderEvent::RecorderEvent;
  bool Active = false;
};

template <class Sample>
struct Samples : std::vector<Sample> {
  Samples() { this->reserve(RecorderContants::DefaultBucketSize); }
};

// The base of the recorders in this file. When a stopped event starts again, it keeps its samples.
template <class Bucket>
class SamplingRecorder : public IRecorder {
 public:
  void Start(const std::string& eventName, const RecorderEventData& customEventData) override {
    if (IsSupported()) GetBucket<Bucket>(eventName, customEventData).Active = true;
  }
  void Stop(const std::string& eventName, const RecorderEventData& customEventData) override {
    if (!IsSupported()) return;
    auto& event = GetBucket<Bucket>(eventName, customEventData);
    event.Active = false;
    AddData(event, customEventData);
  }

 protected:
  template <class F>
  void ForEachActive(F&& record) {
    for (const auto& event : events)
      if (auto& bucket = static_cast<Bucket&>(*event); bucket.Active) record(bucket);
  }
};

struct FrameBucket final : SampledEvent {
  using SampledEvent::SampledEvent;
  Samples<float> Frames;  // seconds, all above 0
};
class FrameRateRecorder final : public SamplingRecorder<FrameBucket> {
 public:
  void Collect() override;
  // Returns the frame time. On a phone whose game time runs at another speed, it is rounded to whole refreshes of the
  // screen, because the reported time is inaccurate then.
  static float GetUnscaledDeltaTimeWorkaround();
  // Seconds, refreshes per second.
  static float QuantizeByPossibleVsyncTime(float reportedTime, float screenRefreshRate);
};

struct MemoryBucket final : SampledEvent {
  using SampledEvent::SampledEvent;
  // Bytes. Some of these values are always 0, because this program has no managed heap, temporary allocator or garbage
  // collector.
  struct Frame {
    std::int64_t ManagedHeapSize = 0, ManagedUsedHeapSize = 0;
    std::int64_t NativeHeapSize = 0, NativeUsedHeapSize = 0, NativeUnusedHeapSize = 0;
    std::int64_t GraphicsMemory = 0, TempAllocatorSize = 0;
    int GarbageCollections = 0;
  };
  Samples<Frame> Frames;
};
class MemoryRecorder final : public SamplingRecorder<MemoryBucket> {
 public:
  void Collect() override;

 private:
  // Measured only once a second, because the allocator is slow to count its free memory.
  std::int64_t unused = 0;       // bytes
  double unusedCountedAt = -10;  // seconds since the start of the app
};

struct BatteryLevelBucket final : SampledEvent {
  using SampledEvent::SampledEvent;
  Samples<float> BatteryLevels;  // 0 to 1
};
class BatteryLevelRecorder final : public SamplingRecorder<BatteryLevelBucket> {
 public:
  explicit BatteryLevelRecorder(float recordInterval);  // seconds
  bool IsSupported() const override { return isSupported; }
  void Collect() override;
  RecorderEvents Reset() override;
  float TotalRecordTime = 0;  // seconds

 private:
  const float recordInterval;
  const bool isSupported;
  float timeSinceLastRecording = 0;
};

struct CameraBucket final : SampledEvent {
  using SampledEvent::SampledEvent;
  Samples<Vec3> Position, Forward;
};
// Creates a separate event for each camera.
class CameraRecorder final : public SamplingRecorder<CameraBucket> {
 public:
  explicit CameraRecorder(Camera* camera = nullptr);  // null: the main camera
  void SetCamera(Camera* camera) { cam = camera; }
  void Start(const std::string& eventName, const RecorderEventData& customEventData) override;
  void Stop(const std::string& eventName, const RecorderEventData& customEventData) override;
  void Collect() override;

 private:
  RecorderEventData WithCamera(RecorderEventData customEventData) const;
  Ref<Camera> cam;
};

struct CpuBucket final : SampledEvent {
  using SampledEvent::SampledEvent;
  Samples<int> Frequencies;  // MHz
};
class CpuRecorder final : public SamplingRecorder<CpuBucket> {
 public:
  CpuRecorder();
  bool IsSupported() const override { return isSupported; }
  void Collect() override;

 private:
  const bool isSupported;
};

}  // namespace lumaro
