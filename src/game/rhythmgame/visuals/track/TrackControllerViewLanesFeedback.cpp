/*
 * Manages the lights of all lanes and remembers which note holds which light. laneFeedbacks has
 * one fixed light per lane, followed by a few that can move freely across the track; misses have
 * their own set. A held note keeps its entry in lightsOfNotes from its start until StopHighlight,
 * while misses and temporary highlights fade without an entry. Setup must come first, since it
 * creates the lights and fills the list of free moving ones.
 */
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
  // With 4 lanes, the fixed lights have indices 0 to 3 and the moving ones 4 and 5.
  dynamicLaneIndicesStart = lanes.NumLanes;
  // Lane 0 is only a starting place; the x position is set when a note takes the light.
  for (int i = 0; i < kDynamicLights; ++i) laneFeedbacks.push_back(CreateLane(laneHighlightPrefab, 0, track, lanes));
  laneHighlightPrefab->Owner()->SetActive(false);
  laneMissHighlightPrefab->Owner()->SetActive(false);
  // Needs the new lights and dynamicLaneIndicesStart, and makes the moving lights available.
  ResetHighlights();
}

Ref<TrackControllerViewLaneFeedback> TrackControllerViewLanesFeedback::CreateLane(
    const Ref<Light>& original, int laneIndex, const TrackSplineData& track, const TrackSplineBeatmapData& lanes) {
  Ref<Light> light = Instantiate(*injector, original, original->Placement()->Parent());
  // The original is inactive after an earlier Setup, so its copy may have to be switched on.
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
  // The entries are indices into the lists that were just emptied.
  lightsOfNotes.clear();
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

// Uses the same light as held notes in this lane, so the latest call decides what it shows.
void TrackControllerViewLanesFeedback::HighlightLaneTemporarily(int laneIndex, double songTime, Color color) {
  if (laneIndex >= 0 && laneIndex < std::ssize(laneFeedbacks))
    laneFeedbacks[laneIndex]->HighlightWithColor(songTime, color, TIME_TO_FADE_OUT);
}

// The result points into the vector and is valid only until an entry is added or removed.
TrackControllerViewLanesFeedback::NoteLight* TrackControllerViewLanesFeedback::LightOf(int noteId) {
  auto found = std::ranges::find(lightsOfNotes, noteId, &NoteLight::noteId);
  return found == lightsOfNotes.end() ? nullptr : &*found;
}

void TrackControllerViewLanesFeedback::StartLaneHighlight(int noteId, int laneIndex, double songTime, Color color) {
  if (laneIndex < 0 || laneIndex >= std::ssize(laneFeedbacks)) return;
  NoteLight* own = LightOf(noteId);
  // The note has moved to another lane. Its old light fades quickly so that the two hardly
  // overlap, and a moving light becomes free for other notes.
  if (own && own->light != laneIndex) {
    laneFeedbacks[own->light]->StopHighlight(songTime, TIME_TO_FADE_OUT_QUICK);
    if (IsDynamic(own->light)) freeDynamicLaneFeedbackIndices.push_back(own->light);
  }
  if (own) own->light = laneIndex;
  else lightsOfNotes.push_back({noteId, laneIndex});
  laneFeedbacks[laneIndex]->HighlightWithColor(songTime, color);
}

// Returns the light of this note, or an unused one. Returns null if two other notes already have a moving light.
TrackControllerViewLaneFeedback* TrackControllerViewLanesFeedback::TakeDynamicLight(int noteId, bool onlyDynamic) {
  NoteLight* own = LightOf(noteId);
  // With onlyDynamic, a fixed light does not count, and the entry of the note is switched to a
  // moving one below.
  if (own && (!onlyDynamic || IsDynamic(own->light))) return laneFeedbacks[own->light].get();
  if (freeDynamicLaneFeedbackIndices.empty()) return nullptr;
  const int light = freeDynamicLaneFeedbackIndices.back();
  freeDynamicLaneFeedbackIndices.pop_back();
  if (own) own->light = light;
  else lightsOfNotes.push_back({noteId, light});
  return laneFeedbacks[light].get();
}

// Changes only x; y and z keep the place along the track from SetupForLane.
static void MoveTo(Transform& light, float laneX) {
  const Vec3 place = light.LocalPosition();
  light.SetLocalPosition({laneX, place.y, place.z});
}

void TrackControllerViewLanesFeedback::HighlightDynamicLane(int noteId, float laneX, double songTime, Color color) {
  if (Light* light = TakeDynamicLight(noteId, /*onlyDynamic=*/false)) {
    light->HighlightWithColor(songTime, color);
    MoveTo(*light->Placement(), laneX);
  }
}

void TrackControllerViewLanesFeedback::HighlightDynamicLanes(
    int noteId, float laneX, float scaleX, double songTime, Color color) {
  // Insists on a moving light because the width is changed too, which would otherwise alter the
  // fixed light of a lane.
  if (Light* light = TakeDynamicLight(noteId, /*onlyDynamic=*/true)) {
    light->HighlightWithColor(songTime, color);
    MoveTo(*light->Placement(), laneX);
    light->Placement()->SetLocalScale({scaleX, 1, 1});
  }
}

void TrackControllerViewLanesFeedback::StopHighlight(int noteId, double songTime) {
  NoteLight* own = LightOf(noteId);
  if (!own) return;
  // The index is copied first, because the entry is then overwritten by the last one. The order of
  // entries does not matter.
  const int light = own->light;
  *own = lightsOfNotes.back();
  lightsOfNotes.pop_back();
  laneFeedbacks[light]->StopHighlight(songTime, TIME_TO_FADE_OUT);
  // The light is free while it still fades; a note that takes it simply replaces the fade.
  if (IsDynamic(light)) freeDynamicLaneFeedbackIndices.push_back(light);
}

void TrackControllerViewLanesFeedback::ResetHighlights() {
  for (const Ref<Light>& light : laneFeedbacks) light->ResetHighlight();
  for (const Ref<Light>& light : laneMissFeedbacks) light->ResetHighlight();
  lightsOfNotes.clear();
  // Emptied before refilling, or an index could be listed twice and two notes would share one
  // light.
  freeDynamicLaneFeedbackIndices.clear();
  for (int i = 0; i < kDynamicLights; ++i) freeDynamicLaneFeedbackIndices.push_back(dynamicLaneIndicesStart + i);
}

}  // namespace lumaro
