#include "game/services/analytics/performance/AnalyticRecordingBucket.h"

#include "game/services/analytics/DynamicEvent.h"

namespace lumaro {

AnalyticRecordingBucket::ParamNames AnalyticRecordingBucket::NamesFor(std::string_view groupId, std::string_view name) {
  auto named = [&](const char* figure) { return Concat(groupId, figure, "_", name); };
  return {named("num_samples"), named("min"), named("max"), named("average"), Concat(named("bucket"), "_")};
}

AnalyticRecordingBucket::AnalyticRecordingBucket(std::vector<int> bucketSizes, ParamNames paramNames)
    : BucketSizes(std::move(bucketSizes)), names(std::move(paramNames)), recordedBuckets(BucketSizes.size() + 1) {}

void AnalyticRecordingBucket::Record(float value) {
  min = std::min(min, value);
  max = std::max(max, value);
  sum += value;
  ++count;
  const auto bucket =
      std::ranges::find_if(BucketSizes, [value](int bound) { return value <= static_cast<float>(bound); });
  ++recordedBuckets[static_cast<std::size_t>(bucket - BucketSizes.begin())];
}

void AnalyticRecordingBucket::Reset() {
  min = std::numeric_limits<float>::max();
  max = 0;
  sum = 0;
  count = 0;
  std::ranges::fill(recordedBuckets, 0);
}

float AnalyticRecordingBucket::GetCurrentAverage() const { return count == 0 ? 0 : static_cast<float>(sum / count); }

int AnalyticRecordingBucket::GetCountForBucketIndex(int index) const {
  const bool isThere = index >= 0 && index < static_cast<int>(recordedBuckets.size());
  return isThere ? recordedBuckets[static_cast<std::size_t>(index)] : 0;
}

static float RoundTo(int decimals, double value) {
  const double scale = std::pow(10, decimals);
  return static_cast<float>(std::nearbyint(value * scale) / scale);  // halves are rounded to the even number
}

void AnalyticRecordingBucket::AddAnalyticParameters(DynamicEvent& analyticsEvent) const {
  auto add = [&](const std::string& name, auto value) {
    if (!name.empty()) analyticsEvent.Add(name, value);
  };
  add(names.num_samples, count);
  if (count == 0) return;
  add(names.min, RoundTo(2, min));
  add(names.max, RoundTo(2, max));
  add(names.average, RoundTo(2, sum / count));
  if (names.bucket_prefix.empty()) return;
  int lower = 0;
  auto addBucket = [&](const std::string& end, int inBucket) {
    const std::string lowerText = Concat(lower < 10 ? "0" : "", lower);
    add(Concat(names.bucket_prefix, lowerText, "_", end), RoundTo(4, static_cast<double>(inBucket) / count));
  };
  for (std::size_t i = 0; i < BucketSizes.size(); ++i) {
    addBucket(Concat(BucketSizes[i]), recordedBuckets[i]);
    lower = BucketSizes[i];
  }
  addBucket("plus", recordedBuckets.back());
}

}  // namespace lumaro
