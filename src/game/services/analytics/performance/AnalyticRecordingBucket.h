#pragma once

namespace lumaro {

class DynamicEvent;

// Sorts samples into buckets by their size, and counts them for an analytics event.
class AnalyticRecordingBucket final {
 public:
  // The names of the event's attributes. If a name is empty, the attribute is left out. The prefix is added to the
  // names of the buckets.
  struct ParamNames {
    std::string num_samples, min, max, average, bucket_prefix;
  };
  static ParamNames NamesFor(std::string_view groupId, std::string_view name);  // "<group>min_<name>" and so on

  // `bucketSizes` are the upper limits of the buckets, in ascending order. Larger samples have a bucket of their own.
  AnalyticRecordingBucket(std::vector<int> bucketSizes, ParamNames names);

  void Record(float value);  // allocates no memory
  void Reset();

  float GetCurrentAverage() const;  // 0 without samples
  float Min() const { return min; }
  float Max() const { return max; }
  int NumSamplesRecorded() const { return count; }
  int GetCountForBucketIndex(int index) const;  // 0 if there is no such bucket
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
