#pragma once

namespace lumaro {

class DynamicEvent;

// Counts samples by their size, for an event that tells how they were spread.
class AnalyticRecordingBucket final {
 public:
  // What the event calls the figures. An empty name leaves a figure out; the prefix begins the names of the buckets.
  struct ParamNames {
    std::string num_samples, min, max, average, bucket_prefix;
  };
  static ParamNames NamesFor(std::string_view groupId, std::string_view name);  // "<group>min_<name>" and so on

  // The upper bounds of the buckets, ascending. What is above the last has a bucket of its own.
  AnalyticRecordingBucket(std::vector<int> bucketSizes, ParamNames names);

  void Record(float value);  // allocates nothing
  void Reset();

  float GetCurrentAverage() const;  // 0 without samples
  float Min() const { return min; }
  float Max() const { return max; }
  int NumSamplesRecorded() const { return count; }
  int GetCountForBucketIndex(int index) const;  // 0 where there is none
  void AddAnalyticParameters(DynamicEvent& analyticsEvent) const;

 private:
  std::vector<int> BucketSizes;
  ParamNames names;
  std::vector<int> recordedBuckets;
  float min = std::numeric_limits<float>::max(), max = 0;
  double sum = 0;
  int count = 0;
};

}  // namespace lumaro
