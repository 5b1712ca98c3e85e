#include "game/rhythmgame/visuals/track/TrackControllerViewLanesFeedback.h"

#include "game/app/contexts/DiEngineExtensions.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

static constexpr double TIME_TO_FADE_OUT = 0.4, TIME_TO_FADE_OUT_QUICK = 0.1;  // seconds
static constexpr int kDynamicLights = 2;

void TrackControllerViewLanesFeedback::Setup(const TrackSplineData& track, const TrackSplineBeatmapData& lanes) {
  Cleanup();
  for (int lane = 0; lane < lanes.NumLanes; ++lane) {
    laneFeedbacks.push_back(CreateLane(laneHighlightPrefab, lane, track, lanes));
    laneMissFeedbacks.push_back(CreateLane(laneMissHighlightPrefab, lane, track, lanes));
  }
  dynamicLaneIndicesStart = lanes.NumLanes;
  for (int i = 0; i < kDynamicLights; ++i) laneFeedbacks.push_back(CreateLane(laneHighlightPrefab, 0, track, lanes));
  laneHighlightPrefab->Owner()->SetActive(false);
  laneMissHighlightPrefab->Owner()->SetActive(false);
  ResetHighlights();
}

Ref<TrackControllerViewLaneFeedback> TrackControllerViewLanesFeedback::CreateLane(
    const Ref<Light>& original, int laneIndex, const TrackSplineData& track, const TrackSplineBeatmapData& lanes) {
  Ref<Light> light = Instantiate(*injector, original, original->Placement()->Parent());
  light->Owner()->SetActive(true);
  light->SetupForLane(track, lanes, laneIndex);
  return light;
}

void TrackControllerViewLanesFeedback::Cleanup() {
  for (auto* lights : {&laneFeedbacks, &laneMissFeedbacks}) {
    for (const Ref<Light>& light : *lights)
      if (light) Destroy(light->Owner());
    lights->clear();
  }
  laneHighlightedByTouch.clear();
}

void TrackControllerViewLanesFeedback::TickVisual(double songTime) {
  for (const Ref<Light>& light : laneFeedbacks) light->TickVisual(songTime);
  for (const Ref<Light>& light : laneMissFeedbacks) light->TickVisual(songTime);
}

void TrackControllerViewLanesFeedback::HighlightMissLane(int laneIndex, double songTime, Color color) {
  if (const Ref<Light>* light =
          laneIndex >= 0 && laneIndex < std::ssize(laneMissFeedbacks) ? &laneMissFeedbacks[laneIndex] : nullptr)
    (*light)->HighlightWithColor(songTime, color, TIME_TO_FADE_OUT);
}

void TrackControllerViewLanesFeedback::HighlightLaneTemporarily(int laneIndex, double songTime, Color color) {
  if (laneIndex >= 0 && laneIndex < std::ssize(laneFeedbacks))
    laneFeedbacks[laneIndex]->HighlightWithColor(songTime, color, TIME_TO_FADE_OUT);
}

TrackControllerViewLanesFeedback::TouchedLight* TrackControllerViewLanesFeedback::LightOf(int touchId) {
  auto found = std::ranges::find(laneHighlightedByTouch, touchId, &TouchedLight::touchId);
  return found == laneHighlightedByTouch.end() ? nullptr : &*found;
}

void TrackControllerViewLanesFeedback::StartLaneHighlight(int touchId, int laneIndex, double songTime, Color color) {
  if (laneIndex < 0 || laneIndex >= std::ssize(laneFeedbacks)) return;
  TouchedLight* touched = LightOf(touchId);
  if (touched && touched->light != laneIndex) {
    laneFeedbacks[touched->light]->StopHighlight(songTime, TIME_TO_FADE_OUT_QUICK);
    if (IsDynamic(touched->light)) freeDynamicLaneFeedbackIndices.push_back(touched->light);
  }
  if (touched) touched->light = laneIndex;
  else laneHighlightedByTouch.push_back({touchId, laneIndex});
  laneFeedbacks[laneIndex]->HighlightWithColor(songTime, color);
}

// Returns the light of this finger, or an unused one. Returns null if two other fingers already have a moving light.
TrackControllerViewLaneFeedback* TrackControllerViewLanesFeedback::TakeDynamicLight(int touchId, bool onlyDynamic) {
  TouchedLight* touched = LightOf(touchId);
  if (touched && (!onlyDynamic || IsDynamic(touched->light))) return laneFeedbacks[touched->light].get();
  if (freeDynamicLaneFeedbackIndices.empty()) return nullptr;
  const int light = freeDynamicLaneFeedbackIndices.back();
  freeDynamicLaneFeedbackIndices.pop_back();
  if (touched) touched->light = light;
  else laneHighlightedByTouch.push_back({touchId, light});
  return laneFeedbacks[light].get();
}

static void MoveTo(Transform& light, float laneX) {
  const Vec3 place = light.LocalPosition();
  light.SetLocalPosition({laneX, place.y, place.z});
}

void TrackControllerViewLanesFeedback::HighlightDynamicLane(int touchId, float laneX, double songTime, Color color) {
  if (Light* light = TakeDynamicLight(touchId, /*onlyDynamic=*/false)) {
    light->HighlightWithColor(songTime, color);
    MoveTo(*light->Placement(), laneX);
  }
}

void TrackControllerViewLanesFeedback::HighlightDynamicLanes(
    int touchId, float laneX, float scaleX, double songTime, Color color) {
  if (Light* light = TakeDynamicLight(touchId, /*onlyDynamic=*/true)) {
    light->HighlightWithColor(songTime, color);
    MoveTo(*light->Placement(), laneX);
    light->Placement()->SetLocalScale({scaleX, 1, 1});
  }
}

void TrackControllerViewLanesFeedback::StopHighlight(int touchId, double songTime) {
  TouchedLight* touched = LightOf(touchId);
  if (!touched) return;
  const int light = touched->light;
  *touched = laneHighlightedByTouch.back();
  laneHighlightedByTouch.pop_back();
  laneFeedbacks[light]->StopHighlight(songTime, TIME_TO_FADE_OUT);
  if (IsDynamic(light)) freeDynamicLaneFeedbackIndices.push_back(light);
}

void TrackControllerViewLanesFeedback::ResetHighlights() {
  for (const Ref<Light>& light : laneFeedbacks) light->ResetHighlight();
  for (const Ref<Light>& light : laneMissFeedbacks) light->ResetHighlight();
  laneHighlightedByTouch.clear();
  freeDynamicLaneFeedbackIndices.clear();
  for (int i = 0; i < kDynamicLights; ++i) freeDynamicLaneFeedbackIndices.push_back(dynamicLaneIndicesStart + i);
}

}  // namespace lumaro
