#include "game/services/analytics/performance/PerformanceSceneLoading.h"

#include "core/time/FrameClock.h"
#include "engine/app/Profiler.h"

namespace lumaro {

std::int64_t PerformanceSceneLoading::GetReservedMemory() { return Profiler::ReservedMemory() / (1024 * 1024); }

void PerformanceSceneLoading::Start() {
  SceneTransitionStartTime = FrameClock::Current().RealtimeSinceStartup();
  SceneTransitionStartMemory = GetReservedMemory();
}

void PerformanceSceneLoading::Complete(const std::string& transitionId) {
  if (!SceneTransitionStartTime) return;
  SceneTransitionSample& sample = SceneTransitionSamples[transitionId];
  sample.Name = transitionId;
  if (sample.SamplesCount >= MaxSamples) return;
  sample.StartingMemory = std::max(sample.StartingMemory, SceneTransitionStartMemory);
  sample.EndingMemory = std::max(sample.EndingMemory, GetReservedMemory());
  const auto duration =
      static_cast<float>(FrameClock::Current().RealtimeSinceStartup() - *std::exchange(SceneTransitionStartTime, {}));
  if (!sample.FirstDuration) {
    sample.FirstDuration = duration;
    return;
  }
  ++sample.SamplesCount;
  sample.TotalDuration += duration;
}

}  // namespace lumaro
