#pragma once

namespace lumaro {

// Times the ways from one scene to another, one at a time, and how much memory they take.
class PerformanceSceneLoading final {
 public:
  struct SceneTransitionSample {
    std::string Name;
    std::optional<float> FirstDuration{};               // seconds
    std::int64_t StartingMemory = 0, EndingMemory = 0;  // MB: the most that was seen
    int SamplesCount = 0;                               // completions after the first
    float TotalDuration = 0;                            // seconds, of those
    bool HaveReportedFirstTime = false, HaveReportedAverage = false;
  };

  explicit PerformanceSceneLoading(int samples) : MaxSamples(samples) {}  // the most after the first of each way

  OrderedMap<std::string, SceneTransitionSample>& Samples() { return SceneTransitionSamples; }
  const SceneTransitionSample* Get(const std::string& transitionId) const {
    return SceneTransitionSamples.Find(transitionId);
  }
  void Clear() { SceneTransitionSamples.clear(); }
  void Clear(const std::string& transitionId) { SceneTransitionSamples.erase(transitionId); }

  void Start();
  void Complete(const std::string& transitionId);  // without a Start before it: nothing

  static std::int64_t GetReservedMemory();  // MB

  const int MaxSamples;

 private:
  OrderedMap<std::string, SceneTransitionSample> SceneTransitionSamples;
  std::optional<double> SceneTransitionStartTime;  // seconds since the start of the app
  std::int64_t SceneTransitionStartMemory = 0;     // MB
};

}  // namespace lumaro
