#include "game/rhythmgame/play/PerfectLine.h"

#include "engine/render/Screen.h"
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/config/gameplay.h"

namespace lumaro {

static Vec2 ScreenSize() { return {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())}; }

bool PerfectLine::Locate() {
  if (left.side == right.side || !IsStillThere(left) || !IsStillThere(right)) Search();
  return left.side != right.side;
}

bool PerfectLine::IsStillThere(const Mark& mark) const {
  constexpr float kSideTolerance = 0.02f, kProgressTolerance = 0.001f;
  const TrackTouchResults there = trackView->GetTouchOnTrack({mark.screen.x, mark.screen.y, 0});
  return there.OnTrack && std::abs(there.DistanceFromSpline - mark.side) < kSideTolerance &&
         std::abs(there.SplineProgress - mark.splineProgress) < kProgressTolerance;
}

// There is no function from the track to the screen, so this searches for the line by testing points of the screen.
void PerfectLine::Search() {
  constexpr int kRows = 1000;
  const Vec2 screen = ScreenSize();
  auto touch = [&](float x, float y) { return trackView->GetTouchOnTrack({x * screen.x, y * screen.y, 0}); };
  left = right = {};
  std::optional<float> line;
  float smallest = 1;
  for (int row = 0; row < kRows; ++row) {
    const float y = (static_cast<float>(row) + 0.5f) / kRows;
    const TrackTouchResults there = touch(0.5f, y);
    const float distance = std::abs(there.SplineProgress - trackSplineData->SplineProgressOfPerfect);
    if (!there.OnTrack || distance >= smallest) continue;
    line = y;
    smallest = distance;
  }
  if (!line) return;
  auto endOfLine = [&](float step) {
    float x = 0.5f;
    while (x + step > 0 && x + step < 1 && touch(x + step, *line).OnTrack) x += step;
    const TrackTouchResults there = touch(x, *line);
    return Mark{{x * screen.x, *line * screen.y}, there.DistanceFromSpline, there.SplineProgress};
  };
  left = endOfLine(-0.01f);
  right = endOfLine(0.01f);
}

Vec2 PerfectLine::PlaceOnScreen(float side) const {
  if (left.side == right.side) return {};
  return left.screen + (right.screen - left.screen) * ((side - left.side) / (right.side - left.side));
}

void PerfectLine::Send(const Touch& touch) const {
  int width = 0, height = 0;
  TouchSource::RealScreenResolution(width, height);
  const Vec2 place = PlaceOnScreen(touch.side) + touch.swipe;
  TouchRecord record;
  record.x = place.x / ScreenSize().x * static_cast<float>(width);
  record.y = (1 - place.y / ScreenSize().y) * static_cast<float>(height);
  record.phase = touch.phase;
  record.pointerId = touch.finger;
  record.timestamp = touch.timestamp;
  TouchSource::Inject(record);
}

float PerfectLine::SideOfLane(int laneIndex) const {
  return trackSplineBeatmapData->GetTrackWidthMultiplierForLaneCenter(laneIndex) * trackSplineData->FullTrackWidth();
}

std::optional<float> PerfectLine::SideOfPath(const BaseSwitchHoldInteraction& note, double songTime) {
  const SwitchHoldSpline& path = note.InteractionSpline();
  const auto place = path.ReferenceSpline().CreatePositionAtTime(path.CalculateSplineTimeFromSongTime(songTime));
  if (!place) return std::nullopt;
  return path.CenterOfFirstLane() + place->Point.pos.x;
}

float PerfectLine::SwipeLength() const {
  return 2 * gameConfig->Gameplay->FlickThresholdInches * gameInteractionData->ScreenDpi();
}

}  // namespace lumaro
