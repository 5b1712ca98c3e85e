#pragma once
#include "core/geometry/Vec.h"
#include "game/rhythmgame/notes/InteractionInfo.h"
#include "model/config/songs.h"

namespace lumaro::logic {
class FeatureFlags;
}

namespace lumaro {

// The swipe that a note asks for.
struct FlickData {
  lumaro::FlickDirection FlickDirection{};
  float AngleInDegrees = 0;       // clockwise from straight up
  Vec3 Dir;                       // a unit vector on the screen
  float ThresholdAngleValue = 0;  // the cosine of the largest deviation
};

// What notes of all kinds compute alike: their kind, beats, sizes and swipes.
class InteractionUtils final {
 public:
  enum class IntermediateBeatScoringMethodType {
    IfSongTimeIsAfter,
    IfSongTimeIsWithinPerfectThreshold,
    IfSongTimeIsWithinPerfectThresholdOrAfter,
    GiveAll
  };
  static inline Static<bool> VerboseInputLogging;

  static GameInteractionType GetInteractionType(
      const config::InteractionData& data, const logic::FeatureFlags* featureFlags);
  static bool IsInteractionSuitableForStageMarker(GameInteractionType type) {
    return type == GameInteractionType::Tap || type == GameInteractionType::Hold;
  }

  // ---- Times. Two that single precision cannot tell apart are the same.
  static bool TimesAreApproximatelyTheSame(double a, double b);
  static bool TimeIsAheadOrTheSame(double time, double reference) {
    return time > reference || TimesAreApproximatelyTheSame(time, reference);
  }

  // ---- Beats
  static float CalculateBeatTimeOffset(config::BeatTimeFrequencyType type);  // in beats
  static config::BeatTimeFrequencyType GetBeatmapHoldScoringBeatType(
      const config::SongTemplate* song, const config::GameConfig& gameConfig);
  static config::BeatTimeFrequencyType GetBeatmapHoldHapticBeatType(
      const config::SongTemplate* song, const config::GameConfig& gameConfig);
  static std::vector<double> GenerateHapticBeatTimes(
      float startBeat, double endBeat, double timePerBeat, config::BeatTimeFrequencyType type, bool ignoreFirstIndex);
  static std::vector<double> GenerateSwitchHoldIntermediateBeatScoringTimes(
      float startBeat, float endBeat, double timePerBeat, config::BeatTimeFrequencyType type);
  // Does a beat inside a held note count at this time?
  static bool TestSongTimeAgainstIntermediateBeat(
      double scoringTime, double beatTime, IntermediateBeatScoringMethodType method,
      const BeatmapInstance* beatmapInstance, const config::GameConfig& gameConfig);

  // ---- Tiles. The first is as tall as the lane's width asks for, the second keeps clear of its neighbours.
  static InteractionVisualSizeInformation GetInteractionVisualDefaultSizeInformation(
      const InteractionInfo& info, const TrackSplineData& trackSplineData,
      const TrackSplineBeatmapData& trackSplineBeatmapData);
  static InteractionVisualSizeInformation GetInteractionVisualSizeInformation(
      const InteractionInfo& info, const TrackSplineData& trackSplineData,
      const TrackSplineBeatmapData& trackSplineBeatmapData);

  // ---- Flicks. Positions are screen pixels.
  static FlickData CalculateFlickData(FlickDirection direction, const config::GameConfig& gameConfig);
  static bool FlickDirectionIsVerticalOrHorizontal(FlickDirection direction);
  static float GetDragDistanceThresholdSq(float screenDPI, const config::GameConfig& gameConfig);
  static bool DidFlickHappen(Vec3 startPosition, Vec3 endPosition, const FlickData& flickData, float screenDPI,
                             const config::GameConfig& gameConfig);
};

}  // namespace lumaro
