/*
 * Calculations shared by the code for notes, without any state of their own. The first group turns
 * ranges of beats into lists of times and tests whether a held note has reached one of them. The
 * second converts the speed of the track into the times and height of a tile, first without
 * neighbours and then cut to the limits found by the InteractionInfoBuilder. The third describes
 * the direction of a flick and tests a finger's movement against it.
 */
#include "game/rhythmgame/notes/InteractionUtils.h"

#include "core/text/Decimals.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro {

using config::BeatTimeFrequencyType;

bool InteractionUtils::IsInteractionSuitableForStageMarker(GameInteractionType type) {
  const NoteKind& kind = NoteKind::Of(type);
  return !kind.hasFlick && !kind.changesLanes;
}

// The tolerance grows with the values: around 100 it is 0.0001. Its tiny lower bound keeps it
// above 0, since two zeros would otherwise fail the strict comparison.
bool InteractionUtils::TimesAreApproximatelyTheSame(double a, double b) {
  float first = static_cast<float>(a), second = static_cast<float>(b);
  float tolerance =
      std::max(1e-6f * std::max(std::abs(first), std::abs(second)), 8 * std::numeric_limits<float>::denorm_min());
  return std::abs(second - first) < tolerance;
}

// ---- Beats

float InteractionUtils::CalculateBeatTimeOffset(BeatTimeFrequencyType type) {
  switch (type) {
    case BeatTimeFrequencyType::EveryQuaterBeat: return 0.25f;
    case BeatTimeFrequencyType::EveryHalfBeat: return 0.5f;
    case BeatTimeFrequencyType::EveryDoubleBeat: return 2;
    // Types without a case, including None, count as one beat. The step is therefore never 0,
    // which matters because GenerateHapticBeatTimes divides by it.
    default: return 1;
  }
}

BeatTimeFrequencyType InteractionUtils::GetBeatmapHoldScoringBeatType(
    const config::SongTemplate* song, const config::GameConfig& gameConfig) {
  // None means that the song has no override. The song may be null, and then the default applies.
  if (song && song->HoldScoringBeatTypeOverride != BeatTimeFrequencyType::None)
    return song->HoldScoringBeatTypeOverride;
  return gameConfig.TopOfFunnelConfig->DefaultHoldScoringBeatType;
}

BeatTimeFrequencyType InteractionUtils::GetBeatmapHoldHapticBeatType(
    const config::SongTemplate* song, const config::GameConfig& gameConfig) {
  if (song && song->HoldHapticTypeOverride != BeatTimeFrequencyType::None) return song->HoldHapticTypeOverride;
  return gameConfig.TopOfFunnelConfig->DefaultHoldHapticBeatType;
}

std::vector<double> InteractionUtils::GenerateHapticBeatTimes(
    float startBeat, double endBeat, double timePerBeat, BeatTimeFrequencyType type, bool ignoreFirstIndex) {
  float step = CalculateBeatTimeOffset(type);
  float first = startBeat + std::fmod(startBeat, step);
  // From beat 4 to 8 with a step of 1, first moves from 4 to 5 and the count is 3 + 1 = 4. At 0.5
  // s per beat, the times are 2.5, 3, 3.5 and 4.
  if (ignoreFirstIndex && TimesAreApproximatelyTheSame(first, startBeat)) first += step;
  // Moves the end back to a multiple of the step: with a step of 0.5, beat 8.3 becomes 8.
  double lastBeat = endBeat - std::fmod(endBeat, static_cast<double>(step));
  // If the last beat is before the first, the count is 0 or less and the list stays empty.
  int count = static_cast<int>(std::floor(static_cast<float>(lastBeat - first) / step)) + 1;
  std::vector<double> times;
  // Each beat is calculated from its index, so rounding errors do not add up over a long hold.
  for (int i = 0; i < count; ++i) times.push_back((first + step * static_cast<float>(i)) * timePerBeat);
  return times;
}

std::vector<double> InteractionUtils::GenerateSwitchHoldIntermediateBeatScoringTimes(
    float startBeat, float endBeat, double timePerBeat, BeatTimeFrequencyType type) {
  std::vector<double> times = GenerateHapticBeatTimes(startBeat, endBeat, timePerBeat, type, /*ignoreFirstIndex=*/true);
  // Judges the last beat together with the one before it, because the finger may already be lifted at the last beat.
  if (times.size() > 1) times.back() = times[times.size() - 2];
  return times;
}

bool InteractionUtils::TestSongTimeAgainstIntermediateBeat(
    double scoringTime, double beatTime, IntermediateBeatScoringMethodType method,
    const BeatmapInstance* beatmapInstance, const config::GameConfig& gameConfig) {
  // The approximate test accepts a tick that rounding has put just before the beat.
  auto isAfter = [&] { return scoringTime >= beatTime || TimesAreApproximatelyTheSame(scoringTime, beatTime); };
  auto isPerfect = [&] {
    // With a hit area of 0.4 s, a fraction of 0.25 and a modifier of 1, the time may differ by 0.1
    // s in either direction. Without a beatmap, the modifier is 1.
    float area = (beatmapInstance ? beatmapInstance->GetTapAreaModifier(scoringTime) : 1) *
                 gameConfig.TopOfFunnelConfig->HitAreaDefaultTime;
    return std::abs(scoringTime - beatTime) <=
           ScoringData::GetMaximumFractionOfTargetAreaForDefaultScoreType(ScoreType::A, gameConfig) * area;
  };
  switch (method) {
    case IntermediateBeatScoringMethodType::GiveAll: return true;
    case IntermediateBeatScoringMethodType::IfSongTimeIsAfter: return isAfter();
    case IntermediateBeatScoringMethodType::IfSongTimeIsWithinPerfectThreshold: return isPerfect();
    case IntermediateBeatScoringMethodType::IfSongTimeIsWithinPerfectThresholdOrAfter: return isAfter() || isPerfect();
  }
  return false;
}

// ---- Tiles

InteractionVisualSizeInformation InteractionUtils::GetInteractionVisualDefaultSizeInformation(
    const InteractionInfo& info, const TrackSplineData& track, const TrackSplineBeatmapData& lanes) {
  // If a tile takes 2 s to go from progress 0.2 to 0.8 on a spline 10 units long, it moves 0.3 of
  // the spline, or 3 units, per second. A height of 1.5 units then lasts 0.5 s, so a tap at 10 s
  // covers 9.75 to 10.25 and becomes visible at 7.75. A higher BeatsInHeightModifier lowers the
  // speed and makes the same height last longer.
  float toPerfect = lanes.DefaultTimeForBeatBetweenVisibleAndPerfect * info.BeatsInHeightModifier;
  float progressPerSecond = (track.SplineProgressOfPerfect - track.SplineProgressOfVisibleStart) / toPerfect;
  float distancePerSecond = progressPerSecond * track.Spline.TotalLength();
  float height = lanes.LaneWidth * track.TrackCreator->InteractionVisualAreaHeightToWidthRatio();
  float heightTime = height / distancePerSecond;
  double half = heightTime * 0.5;
  const NoteKind& kind = info.Kind();
  // A hold without a flick stops exactly at its end time. With a flick, half a tile is added, as
  // for a tap.
  const bool endsOnTheBeat = kind.isHeld && !kind.hasFlick;

  InteractionVisualSizeInformation size;
  size.VisualWidthInWorldUnits = lanes.LaneWidth;
  size.VisualHeightInWorldUnits = height;
  size.TrackSplineProgressPerSecond = progressPerSecond;
  size.TrackSplineDistancePerSecondWorldUnits = distancePerSecond;
  size.VisualStartTimeInSeconds = info.StartExecuteTime - half;
  size.VisualEndTimeInSeconds = endsOnTheBeat ? info.EndExecuteTime : info.EndExecuteTime + half;
  size.TimeToTravelFromVisibleToPerfect = toPerfect;
  size.TimeToTravelFromPerfectToHidden =
      info.BeatsInHeightModifier * lanes.DefaultTimeForBeatBetweenPerfectAndBottomOfScreen;
  size.VisualLengthInSeconds = size.VisualEndTimeInSeconds - size.VisualStartTimeInSeconds;
  size.TimeWhenVisible = size.VisualStartTimeInSeconds - size.TimeToTravelFromVisibleToPerfect;
  size.TimeWhenHidden = size.VisualEndTimeInSeconds + size.TimeToTravelFromPerfectToHidden;
  size.TimeForDefaultHeight = heightTime;
  return size;
}

InteractionVisualSizeInformation InteractionUtils::GetInteractionVisualSizeInformation(
    const InteractionInfo& info, const TrackSplineData& track, const TrackSplineBeatmapData& lanes) {
  InteractionVisualSizeInformation size = GetInteractionVisualDefaultSizeInformation(info, track, lanes);
  // The limits can only shorten the default tile, and they must be set before this call.
  // Everything that depends on the start or end is calculated again. With limits of 9.82 and 10.18
  // and a speed of 3 units per second, the length is 0.36 s and the height 1.08 units. The speed
  // and TimeForDefaultHeight keep their default values.
  size.VisualStartTimeInSeconds = std::max(size.VisualStartTimeInSeconds, info.SquaredBorderWithPreviousBeatOnLane);
  size.VisualEndTimeInSeconds = std::min(size.VisualEndTimeInSeconds, info.SquaredBorderWithUpcomingBeatOnLane);
  size.VisualLengthInSeconds = size.VisualEndTimeInSeconds - size.VisualStartTimeInSeconds;
  size.TimeWhenVisible = size.VisualStartTimeInSeconds - size.TimeToTravelFromVisibleToPerfect;
  size.TimeWhenHidden = size.VisualEndTimeInSeconds + size.TimeToTravelFromPerfectToHidden;
  size.VisualHeightInWorldUnits =
      static_cast<float>(size.VisualLengthInSeconds * size.TrackSplineDistancePerSecondWorldUnits);
  return size;
}

// ---- Flicks

static constexpr float DiagonalNormalizedFloat = 0.70710677f;

bool InteractionUtils::FlickDirectionIsVerticalOrHorizontal(FlickDirection direction) {
  return direction == FlickDirection::Up || direction == FlickDirection::Down || direction == FlickDirection::Left ||
         direction == FlickDirection::Right;
}

FlickData InteractionUtils::CalculateFlickData(FlickDirection direction, const config::GameConfig& gameConfig) {
  struct Way {
    float angle;
    Vec3 direction;
  };
  // The angles run clockwise from up. The diagonal vectors need this factor to have length 1,
  // because DidFlickHappen compares their dot product with a cosine.
  constexpr float d = DiagonalNormalizedFloat;
  static constexpr Way ways[] = {
      {0, {0, 1, 0}},
      {0, {0, 1, 0}},
      {180, {0, -1, 0}},
      {270, {-1, 0, 0}},
      {90, {1, 0, 0}},
      // the index is the FlickDirection
      {315, {-d, d, 0}},
      {45, {d, d, 0}},
      {135, {d, -d, 0}},
      {225, {-d, -d, 0}}};
  auto index = static_cast<std::size_t>(direction);
  // A value outside the table uses the first entry, which points up.
  const Way& way = ways[index < std::size(ways) ? index : 0];
  const config::FlickSettings& settings = *gameConfig.TopOfFunnelConfig->FlickSettings;
  float deviation =
      FlickDirectionIsVerticalOrHorizontal(direction)
          ? settings.VerticalAndHorizontalThresholdAngle
          : settings.DiagonalThresholdAngle;
  // The allowed deviation is stored as a cosine: 30 degrees become about 0.866. A larger angle
  // gives a smaller value and accepts more movements.
  return {direction, way.angle, way.direction, std::cos(deviation * 0.017453292f)};
}

float InteractionUtils::GetDragDistanceThresholdSq(float screenDPI, const config::GameConfig& gameConfig) {
  float pixels = gameConfig.Gameplay->FlickThresholdInches * screenDPI;
  // Stays squared so that no square root is needed for the comparison. At 400 DPI, 0.1 inches are
  // 40 pixels, which gives 1600.
  return pixels * pixels;
}

bool InteractionUtils::DidFlickHappen(Vec3 startPosition, Vec3 endPosition, const FlickData& flickData, float screenDPI,
                                      const config::GameConfig& gameConfig) {
  Vec3 movement = endPosition - startPosition, direction = DirectionOf(movement);
  float squaredLength = Dot(movement, movement), dot = Dot(direction, flickData.Dir);
  bool verbose = *VerboseInputLogging;
  if (verbose) {
    auto text = [](Vec3 v) { return Concat("[", Decimals(v.x, 2), ",", Decimals(v.y, 2), ",", Decimals(v.z, 2), "]"); };
    Logger::LogCh(
        "Input", "DidFlickHappen: desiredFlickDirVec", text(flickData.Dir), "actualFlickDirVec", text(direction), "dot",
        Decimals(dot, 2), "FlickThreshold", Decimals(flickData.ThresholdAngleValue, 2));
  }
  // The dot product falls as the movement turns away from the wanted direction. A movement of (30,
  // 40) gives 0.8 for up, which fails a limit of 0.866 but passes 0.707. A value exactly at the
  // limit fails.
  if (dot <= flickData.ThresholdAngleValue) return false;

  float squaredThreshold = GetDragDistanceThresholdSq(screenDPI, gameConfig);
  // The same movement has a squared length of 2500 and passes a threshold of 1600. Here, reaching
  // the threshold exactly is enough.
  bool happened = squaredLength >= squaredThreshold;
  if (verbose)
    Logger::LogCh(
        "Input", happened ? "DidFlickHappen: FLICK HAPPENED!!! sqDistanceMoved" : "DidFlickHappen: sqDistanceMoved",
        squaredLength, "dragDistanceThresholdSq", squaredThreshold, "screenDPI", screenDPI);
  return happened;
}

}  // namespace lumaro
