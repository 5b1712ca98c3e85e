/*
 * Turns a ribbon's path, the song time and the touch time into the cuts that its four layers need.
 * BuildSplineMesh fixes the key positions first, then lays base and rim from the path's start,
 * lets LayHead begin inner and haze at the finger, lets LayMiddle carry all four on together, and
 * closes them with their end pieces. Each GoOnTo continues from the layer's last cut, so the calls
 * must stay in path order.
 */
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineVisualBuilder.h"

#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"

namespace lumaro {

static constexpr double kBeforeFlick = 0.07;  // seconds by which the inner layer is shorter if the note has a flick

static const RhythmGameSplinePosition& Earlier(const RhythmGameSplinePosition& a, const RhythmGameSplinePosition& b) {
  return b.Point.time < a.Point.time ? b : a;
}

RhythmGameSplinePosition RhythmGameSplineVisualBuilder::Moved(const Position& from, float lanes) const {
  return *path.MoveUpOrDownSplineByDistance(from, lanes * note.InteractionSpline().LaneWidth());
}

RibbonCut RhythmGameSplineVisualBuilder::CutAt(const RhythmGameSplinePoint& point) const {
  // The tangent turned a quarter to the left: a path along +x has its left edge at the higher y.
  // With a tangent of length 1, a tile width of 2 and a multiplier of 1, each edge is 1 from the
  // middle.
  const Vec2 side =
      Vec2{-point.tang.y, point.tang.x} * (note.InteractionSpline().TileWidth() / 2 * point.widthMultiplier);
  return {std::atan2(point.splineTang.y, point.splineTang.x), point.pos + side, point.pos - side};
}

void RhythmGameSplineVisualBuilder::BuildSplineMesh(double songTime, double touchSplineTime) {
  using Factory = RhythmGameSplineMeshFactory;
  const InteractionInfo& info = note.Info();
  const double touch = std::clamp(touchSplineTime, 0.0, info.EndExecuteTime - info.StartExecuteTime);
  const Position first = *path.CreateFirstPosition(), last = *path.CreateLastPosition();
  const Position frontEnd = Moved(first, visual.base.frontLength), endStart = Moved(last, -visual.base.endLength);
  const Position innerEnd =
      Earlier(At(note.InteractionSpline().IntermediateBeatsEndTime() - (note.HasFlick() ? kBeforeFlick : 0)), endStart);
  // The head is half a front length past the finger, so that the piece LayHead lays backwards from
  // it has the finger in its middle. The start stops at endStart to leave room for the end piece.
  const Position head = Moved(At(touch), visual.inner.frontLength / 2), start = Earlier(head, endStart);
  const Position innerEndStart = Moved(innerEnd, -visual.inner.endLength);
  const Position& end = innerEndStart.Point.time < start.Point.time ? start : innerEndStart;

  auto layBase = [&](const Position& to) {
    const RibbonCut cut = CutAt(to.Point);
    for (RibbonLayer* layer : {&visual.base, &visual.rim}) layer->GoOnTo(cut);
  };
  auto layBetween = [&](const Position& from, const Position& to, int sections) {
    // The max gives the sections no length if "to" lies before "from", as when the start is still
    // within the front piece. Their number stays the same.
    for (int i = 1; i <= sections; ++i)
      layBase(At(from.Point.time + std::max(to.Point.time - from.Point.time, 0.0) * i / sections));
  };
  for (RibbonLayer* layer : {&visual.base, &visual.rim}) layer->Begin(CutAt(first.Point));
  layBase(frontEnd);
  layBetween(frontEnd, start, Factory::NumRepeatBaseSectionsToPerfectPoint);
  LayHead(head, start);
  LayMiddle(start, end, songTime);
  layBetween(innerEnd, endStart, Factory::NumRepeatBaseSectionsAtEnd);
  layBase(last);
  visual.inner.GoOnTo(CutAt(innerEnd.Point));
  visual.haze.GoOnTo(CutAt(Moved(end, visual.haze.endLength).Point));
}

// Adds a straight piece under the finger in the direction of the path, and the glow around it.
void RhythmGameSplineVisualBuilder::LayHead(const Position& head, const Position& start) {
  const Vec2 way = head.Point.splineTang;
  const float lane = note.InteractionSpline().LaneWidth(), length = visual.inner.frontLength * lane,
              light = 1.5f * visual.haze.frontLength * lane;
  auto cut = [&](float back, float width) {
    return CutAt({.pos = head.Point.pos - way * back, .tang = way, .splineTang = way, .widthMultiplier = width});
  };
  visual.inner.Begin(cut(length, 1));
  visual.inner.GoOnTo(cut(0, 1));
  // Moves on without adding a section, so the middle begins on the path and not at the tip of the
  // straight piece, which can lie beside a bent path.
  visual.inner.JumpTo(CutAt(start.Point));
  // The glow reaches equally far to both sides of the finger. With a lane width of 1, an inner
  // front of 1 and a haze front of 2, light is 3 and the glow goes from 3.5 behind the head to 2.5
  // ahead of it.
  visual.haze.Begin(cut(length / 2 + light, 4));
  visual.haze.GoOnTo(cut(length / 2 - light, 4));
  visual.haze.JumpTo(cut(length / 2, 1));
  visual.haze.GoOnTo(CutAt(start.Point));
}

void RhythmGameSplineVisualBuilder::LayMiddle(const Position& start, const Position& end, double songTime) {
  const InteractionInfo& info = note.Info();
  const double viewsEdge = note.InteractionSpline().CalculateSplineTimeFromSongTime(
      std::min(songTime, info.EndExecuteTime) + info.VisualSizeInformation.TimeToTravelFromVisibleToPerfect);
  const std::vector<RhythmGameSplineSection>& sections = path.Sections();
  float allWeights = 0;
  for (int i = start.SectionIndex; i <= end.SectionIndex; ++i) allWeights += SectionWeight(sections[i], viewsEdge);
  const int middleSections = RhythmGameSplineMeshFactory::NumRepeatInnerSectionsToCreate(note.SplineIsStatic());
  int left = middleSections;
  for (int i = start.SectionIndex; i <= end.SectionIndex; ++i) {
    const float from = i == start.SectionIndex ? start.Lerp : 0, to = i == end.SectionIndex ? end.Lerp : 1;
    // The cast rounds down and the last path section takes what is left, so the sum is exactly
    // middleSections. With 40 pieces and weights of 7, 1 and 1, the counts are 31, 4 and 5.
    const int share =
        static_cast<int>(SectionWeight(sections[i], viewsEdge) / allWeights * static_cast<float>(middleSections));
    const int count = i == end.SectionIndex ? left : std::min(std::max(2, share), left);
    for (int step = 1; step <= count; ++step) {
      const RibbonCut cut =
          CutAt(sections[i].CalculatePoint(from + (to - from) * static_cast<float>(step) / static_cast<float>(count)));
      for (RibbonLayer* layer : {&visual.base, &visual.rim, &visual.inner, &visual.haze}) layer->GoOnTo(cut);
    }
    left -= count;
  }
}

// The far part of the track is bent, so straight sections also need more pieces there.
float RhythmGameSplineVisualBuilder::SectionWeight(
    const RhythmGameSplineSection& section, double timeOfViewsEdge) const {
  constexpr float kCurve = 7, kLongLine = 14, kLongLength = 22.5f;
  const double around = 3 / note.Info().VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
  if (section.StartTime() > timeOfViewsEdge + around) return 1;  // not visible yet
  if (section.IsCurve()) return kCurve;
  // Near the edge, a straight section of length 11.25 weighs 1 + 14 * 0.5 = 8, more than a curve.
  // From 22.5 on, the weight stays at 15.
  return section.EndTime() < timeOfViewsEdge - around
             ? 1
             : 1 + kLongLine * std::min(section.Length() / kLongLength, 1.0f);
}

}  // namespace lumaro
