#include "game/app/performance/reports/ReportStatistics.h"

#include <numeric>

namespace lumaro {

namespace {

constexpr std::size_t kSamplesInWindow = 30;

template <class T>
std::vector<std::span<const T>> WindowsOf(std::span<const T> samples) {
  std::vector<std::span<const T>> windows;
  for (std::size_t start = 0; start < samples.size(); start += kSamplesInWindow)
    windows.push_back(samples.subspan(start, std::min(kSamplesInWindow, samples.size() - start)));
  return windows;
}

struct FrameRateRange {
  int min, max;  // frames per second, including both limits
  std::string Name() const { return Concat("bucket_", min, "_", max); }
};
// The ranges of the collector. A rate of exactly 120 is in two of them.
constexpr FrameRateRange kRanges[] = {
    {0, 5},   {6, 10},  {11, 15}, {16, 20}, {21, 25}, {26, 30}, {31, 35},  {36, 40},
    {41, 45}, {46, 50}, {51, 55}, {56, 60}, {61, 65}, {66, 70}, {71, 120}, {120, 240}};

int RateOf(float frameTime) { return static_cast<int>(std::nearbyint(static_cast<double>(1 / frameTime))); }

void Append(std::vector<float>& row, Vec3 value) { row.insert(row.end(), {value.x, value.y, value.z}); }

}  // namespace

float FrameRateWriterTools::GetAverageFrameTime(std::span<const float> frames) {
  if (frames.empty()) return 0;
  return std::accumulate(frames.begin(), frames.end(), 0.0f) / static_cast<float>(frames.size());
}

std::vector<std::int32_t> FrameRateWriterTools::AggregateFrames(std::span<const float> frames) {
  std::vector<std::int32_t> means;
  for (const auto& window : WindowsOf(frames)) {
    int sum = 0;
    for (const float frameTime : window) sum += RateOf(frameTime);
    means.push_back(sum / static_cast<int>(window.size()));
  }
  return means;
}

void FrameRateWriterTools::AddFrameRateBuckets(std::span<const float> frames, ReportFields& fields) {
  int counts[std::size(kRanges)] = {};
  for (const float frameTime : frames)
    for (std::size_t i = 0; i < std::size(kRanges); ++i)
      if (const int rate = RateOf(frameTime); kRanges[i].min <= rate && rate <= kRanges[i].max) ++counts[i];
  for (std::size_t i = 0; i < std::size(kRanges); ++i) fields.Add(kRanges[i].Name(), counts[i]);
}

std::vector<float> CameraWriterTools::AggregatePositions(std::span<const Vec3> positions) {
  std::vector<float> middles;
  for (const auto& window : WindowsOf(positions))
    Append(middles, window.front() + (window.back() - window.front()) * 0.5f);
  return middles;
}

std::vector<float> CameraWriterTools::AggregateForwards(std::span<const Vec3> forwards) {
  constexpr float kTooShort = 0.00001f;
  std::vector<float> directions;
  for (const auto& window : WindowsOf(forwards)) {
    const Vec3 middle = (window.front() + window.back()) * 0.5f;
    const float length = middle.Length();
    Append(directions, length > kTooShort ? Vec3{middle.x / length, middle.y / length, middle.z / length} : Vec3());
  }
  return directions;
}

void AddMemoryStats(const MemoryBucket& bucket, ReportFields& fields) {
  using Frame = MemoryBucket::Frame;
  static constexpr std::pair<const char*, std::int64_t Frame::*> kFigures[] = {
      {"ManagedMemoryUsed", &Frame::ManagedUsedHeapSize}, {"ManagedHeapSize", &Frame::ManagedHeapSize},
      {"NativeMemoryUsed", &Frame::NativeUsedHeapSize},   {"NativeMemoryUnused", &Frame::NativeUnusedHeapSize},
      {"NativeHeapSize", &Frame::NativeHeapSize},         {"GraphicsMemoryUsed", &Frame::GraphicsMemory},
      {"TempAllocatorSize", &Frame::TempAllocatorSize}};
  const auto& frames = bucket.Frames;
  for (const auto& [name, figure] : kFigures) {
    std::int64_t sum = 0, most = 0;
    for (const Frame& frame : frames) {
      sum += frame.*figure;
      most = std::max(most, frame.*figure);
    }
    fields.Add(Concat("average", name), frames.empty() ? 0 : sum / static_cast<std::int64_t>(frames.size()));
    fields.Add(Concat("max", name), most);
  }
  const int collections = frames.empty() ? 0 : frames.back().GarbageCollections - frames.front().GarbageCollections;
  fields.Add("garbageCollections", std::int64_t{collections});
}

}  // namespace lumaro
