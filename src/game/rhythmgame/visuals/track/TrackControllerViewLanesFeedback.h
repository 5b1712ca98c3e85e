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
  void StartLaneHighlight(int noteId, int laneIndex, double songTime, Color color) override;
  void HighlightDynamicLane(int noteId, float laneX, double songTime, Color color) override;
  void HighlightDynamicLanes(int noteId, float laneX, float scaleX, double songTime, Color color) override;
  void StopHighlight(int noteId, double songTime) override;
  void ResetHighlights() override;

 private:
  using Light = TrackControllerViewLaneFeedback;
  struct NoteLight {
    int noteId = 0, light = 0;
  };

  Ref<Light> CreateLane(const Ref<Light>& original, int laneIndex, const TrackSplineData& track,
                        const TrackSplineBeatmapData& lanes);
  NoteLight* LightOf(int noteId);
  Light* TakeDynamicLight(int noteId, bool onlyDynamic);
  bool IsDynamic(int light) const { return light >= dynamicLaneIndicesStart; }

  Inject<DiInjector> injector;
  Ref<Light> laneHighlightPrefab, laneMissHighlightPrefab;

  std::vector<Ref<Light>> laneFeedbacks;  // one for each lane, then the two that follow fingers
  std::vector<Ref<Light>> laneMissFeedbacks;
  std::vector<NoteLight> lightsOfNotes;  // a list is sufficient for the few fingers
  std::vector<int> freeDynamicLaneFeedbackIndices;
  int dynamicLaneIndicesStart = 0;

 public:
  using Authored = Fields<Component, &TrackControllerViewLanesFeedback::laneHighlightPrefab,
                          &TrackControllerViewLanesFeedback::laneMissHighlightPrefab>;
};

}  // namespace lumaro
