#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/visuals/track/TrackControllerViewLaneFeedback.h"

namespace lumaro {

// The lights of all lanes: one for each lane, one for each lane's misses, and two that follow fingers between lanes.
class TrackControllerViewLanesFeedback final : public Component, public IRhythmGameLanesFeedback {
 public:
  // Called for each new track.
  void Setup(const TrackSplineData& trackSplineData, const TrackSplineBeatmapData& trackSplineBeatmapData);
  void Cleanup();
  void TickVisual(double songTime);

  void HighlightMissLane(int laneIndex, double songTime, Color color) override;
  void HighlightLaneTemporarily(int laneIndex, double songTime, Color color) override;
  void StartLaneHighlight(int touchId, int laneIndex, double songTime, Color color) override;
  void HighlightDynamicLane(int touchId, float laneX, double songTime, Color color) override;
  void HighlightDynamicLanes(int touchId, float laneX, float scaleX, double songTime, Color color) override;
  void StopHighlight(int touchId, double songTime) override;
  void ResetHighlights() override;

 private:
  using Light = TrackControllerViewLaneFeedback;
  struct TouchedLight {
    int touchId = 0, light = 0;
  };

  Ref<Light> CreateLane(const Ref<Light>& original, int laneIndex, const TrackSplineData& track,
                        const TrackSplineBeatmapData& lanes);
  TouchedLight* LightOf(int touchId);
  Light* TakeDynamicLight(int touchId, bool onlyDynamic);
  bool IsDynamic(int light) const { return light >= dynamicLaneIndicesStart; }

  Inject<DiInjector> injector;
  Ref<Light> laneHighlightPrefab, laneMissHighlightPrefab;

  std::vector<Ref<Light>> laneFeedbacks;  // one for each lane, then the two that follow fingers
  std::vector<Ref<Light>> laneMissFeedbacks;
  std::vector<TouchedLight> laneHighlightedByTouch;  // a list is sufficient for the few fingers
  std::vector<int> freeDynamicLaneFeedbackIndices;
  int dynamicLaneIndicesStart = 0;

 public:
  using Authored = Fields<Component, &TrackControllerViewLanesFeedback::laneHighlightPrefab,
                          &TrackControllerViewLanesFeedback::laneMissHighlightPrefab>;
};

}  // namespace lumaro
