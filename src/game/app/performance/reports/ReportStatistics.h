#pragma once
#include "game/app/performance/recording/SamplingRecorders.h"
#include "game/app/performance/reports/ReportLine.h"

namespace lumaro {

// Functions that summarise long lists of samples. A window has 30 samples; the last one may have fewer.

struct FrameRateWriterTools {
  static float GetAverageFrameTime(std::span<const float> frames);  // seconds; 0 without frames
  // The average frame rate of each window.
  static std::vector<std::int32_t> AggregateFrames(std::span<const float> frames);
  // Adds the number of frames in each range.
  static void AddFrameRateBuckets(std::span<const float> frames, ReportFields& fields);
};

struct CameraWriterTools {  // x, y and z for each window
  static std::vector<float> AggregatePositions(std::span<const Vec3> positions);
  // Returns vectors of length 1, or of length 0 when the directions cancel each other out.
  static std::vector<float> AggregateForwards(std::span<const Vec3> forwards);
};

void AddMemoryStats(const MemoryBucket& bucket, ReportFields& fields);

}  // namespace lumaro
