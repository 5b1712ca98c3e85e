#pragma once

namespace lumaro {

// Measures the time and memory for changing from one scene to another.
class PerformanceSceneLoading final {
 public:
  struct SceneTransitionSample {
    std::string Name;
    std::optional<float> FirstDuration{};               // seconds
    std::int64_t StartingMemory = 0, EndingMemory = 0;  // the highest values in MB
    int SamplesCount = 0;                               // without the first one
    float TotalDuration = 0;                            // in seconds, without the first one
    bool HaveReportedFirstTime = false, HaveReportedAverage = false;
  };

  // `samples` is the highest number for each change of scenes, without the first one.
  explicit PerformanceSceneLoading(int samples) : MaxSamples(samples) {}

  OrderedMap<std::string, SceneTransitionSample>& Samples() { return SceneTransitionSamples; }
  const SceneTransitionSample* Get(const std::string& transitionId) const {
    return SceneTransitionSamples.Find(transitionId);
  }
  void Clear() { SceneTransitionSamples.clear(); }
  void Clear(const std::string& transitionId) { SceneTransitionSamples.erase(transitionId); }

  void Start();
  void Complete(const std::string& transitionId);  // does nothing without a Start

  static std::int64_t GetReservedMemory();  // in MB

  const int MaxSamples;

 private:
  OrderedMap<std::string, SceneTransitionSample> SceneTransitionSamples;
  std::optional<double> SceneTransitionStartTime;  // in seconds since the app's start
  std::int64_t SceneTransitionStartMemory = 0;     // in MB
};

}  // namespace lumaro
