// Calculates the distance between a finger and the path of a switch hold, and its judgement.
#include "core/math/Interpclamp.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/SwitchHoldSpline.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro {

// The path is compared with points at these distances, in world units. The second value is the sideways difference that
// counts as a full lane change.
static constexpr float LaneChangeLookaheadDistances[] = {-3, -1, -0.5f, 0.5f, 1, 3};
static constexpr float LaneChangeAmountRequiredForFullLaneChangeMode = 0.075f;

float SwitchHoldSpline::CenterOfFirstLane() const {
  return trackSplineBeatmapData->GetTrackWidthMultiplierForLaneCenter(Info().FirstLaneIndex()) *
         trackSplineData->FullTrackWidth();
}

Vec2 SwitchHoldSpline::CalculateSplinePositionFromCameraPosition(Vec3 screenPosition, double songTime) const {
  TrackTouchResults touch = trackView->GetTouchOnTrack(screenPosition);
  if (!touch.OnTrack) return {};
  auto laneCenter = [&](int lane) {
    return trackSplineBeatmapData->GetTrackWidthMultiplierForLaneCenter(lane) * trackSplineData->FullTrackWidth();
  };
  float x = touch.WorldPosition.x;
  if (gameInteractionData->SwitchHoldLaneClampType() == SwitchHoldLaneClampType::LockedToTrack)
    x = std::clamp(x, laneCenter(0), laneCenter(2));

  auto start = trackSplineData->CalculatePositionAndOrientOnSpline(
      interaction.GetSplineProgressForTime(songTime, Info().StartExecuteTime));
  Vec3 fromStart{x - (start.position.x + CenterOfFirstLane()), touch.WorldPosition.y - start.position.y,
                 touch.WorldPosition.z - start.position.z};
  Quat alongTheTrack = Quat::LookRotation(start.direction * -1, start.normal);
  return {core::Dot(fromStart, alongTheTrack * Vec3{1, 0, 0}), core::Dot(fromStart, alongTheTrack * Vec3{0, 0, 1})};
}

ScoreType SwitchHoldSpline::CalculateProximityscoreFromScreenPosition(double songTime, Vec2 screenPosition) const {
  float finger = CalculateSplinePositionFromCameraPosition(screenPosition, songTime).x;
  RhythmGameSpline::Position perfect = referenceSpline.CreatePositionAtTime(CalculateSplineTimeFromSongTime(songTime));
  if (!perfect) return ScoreType::C;
  return CalculateProximityScoreFromDistance(
      std::abs(finger - perfect->Point.pos.x), CalculateLaneChangeLerp(*perfect));
}

float SwitchHoldSpline::CalculateLaneChangeLerp(const RhythmGameSplinePosition& position) const {
  float largest = 0;
  for (float distance : LaneChangeLookaheadDistances)
    if (auto moved = referenceSpline.MoveUpOrDownSplineByDistance(position, distance))
      largest = std::max(largest, std::abs(position.Point.pos.x - moved->Point.pos.x));
  return std::min(largest / LaneChangeAmountRequiredForFullLaneChangeMode, 1.0f);
}

ScoreType SwitchHoldSpline::CalculateProximityScoreFromDistance(float distance, float laneChangeLerp) const {
  for (ScoreType type : {ScoreType::APLUS, ScoreType::A, ScoreType::B})
    if (distance < GetSwitchHoldProximityMultiplierForScoreType(type, laneChangeLerp)) return type;
  return ScoreType::C;
}

float SwitchHoldSpline::GetSwitchHoldProximityMultiplierForScoreType(ScoreType scoreType, float laneChangeLerp) const {
  auto find = [](const List<config::FloatForScoreType>& rows, ScoreType type) {
    for (const config::FloatForScoreType& row : rows)
      if (row.ScoreType == type) return &row;
    return static_cast<const config::FloatForScoreType*>(nullptr);
  };
  const config::TopOfFunnelConfigTemplate& rules = *gameConfig->TopOfFunnelConfig;
  const auto* straight = find(rules.SwitchHoldScoreInteractionDistanceMultipliersStraight, scoreType);
  const auto* laneChange = find(rules.SwitchHoldScoreInteractionDistanceMultipliersLaneChange, scoreType);
  const auto* widest = find(rules.SwitchHoldScoreInteractionDistanceMultipliersStraight, ScoreType::C);
  float halfTiles =
      straight && laneChange ? static_cast<float>(Interpclamp(straight->Value, laneChange->Value, laneChangeLerp, 0, 1))
      : widest               ? widest->Value
                             : 100;
  return halfTiles * TileWidth() * 0.5f;
}

}  // namespace lumaro
