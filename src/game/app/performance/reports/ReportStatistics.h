#pragma once
#include "game/app/performance/recording/SamplingRecorders.h"
#include "game/app/performance/reports/ReportLine.h"

namespace lumaro {

// Long rows of samples in few numbers. A window is 30 samples; the last one may have fewer.

struct FrameRateWriterTools {
  static float GetAverageFrameTime(std::span<const float> frames);                  // seconds; 0 without frames
  static std::vector<std::int32_t> AggregateFrames(std::span<const float> frames);  // the mean rate of each window
  static void AddFrameRateBuckets(std::span<const float> frames,
                                  ReportFields& fields);  // how many frames in each range
};

struct CameraWriterTools {  // x, y and z of each window
  static std::vector<float> AggregatePositions(std::span<const Vec3> positions);
  static std::vector<float> AggregateForwards(
      std::span<const Vec3> forwards);  // of length 1, or 0 where they cancel out
};

void AddMemoryStats(const MemoryBucket& bucket, ReportFields& fields);

}  // namespace lumaro
