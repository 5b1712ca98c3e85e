#pragma once
#include "core/geometry/Vec.h"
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

// What the recorders of this file share. A stopped event keeps its samples, and a new start goes on with them.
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
  // On a phone, whole refreshes of the screen while the game's time runs at another speed: what is told is uneven then.
  static float GetUnscaledDeltaTimeWorkaround();
  static float QuantizeByPossibleVsyncTime(float reportedTime, float screenRefreshRate);  // seconds, 1/seconds
};

struct MemoryBucket final : SampledEvent {
  using SampledEvent::SampledEvent;
  // bytes. This program has no managed heap, no temporary allocator and no garbage: those stay 0.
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
  // The allocator counts its free memory piece by piece, which is too slow for each frame: it is asked once a second.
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
// Has one bucket for each camera that it has followed in an event.
class CameraRecorder final : public SamplingRecorder<CameraBucket> {
 public:
  explicit CameraRecorder(Camera* camera = nullptr);  // none: the main camera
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
