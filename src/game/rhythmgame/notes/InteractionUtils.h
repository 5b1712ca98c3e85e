#pragma once
#include "core/math/Vec.h"
#include "game/rhythmgame/notes/InteractionInfo.h"
#include "model/config/songs.h"

namespace lumaro {

// The swipe for a note.
struct FlickData {
  lumaro::FlickDirection FlickDirection{};
  float AngleInDegrees = 0;       // clockwise, 0 is up
  Vec3 Dir;                       // a unit vector on the screen
  float ThresholdAngleValue = 0;  // the cosine of the maximum difference in direction
};

// Functions that several kinds of notes use.
class InteractionUtils final {
 public:
  enum class IntermediateBeatScoringMethodType {
    IfSongTimeIsAfter,
    IfSongTimeIsWithinPerfectThreshold,
    IfSongTimeIsWithinPerfectThresholdOrAfter,
    GiveAll
  };
  static inline Static<bool> VerboseInputLogging;

  static bool IsInteractionSuitableForStageMarker(GameInteractionType type);

  // ---- Times. They count as equal if a float cannot distinguish them.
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
  // Returns whether a beat within a held note is earned at this time.
  static bool TestSongTimeAgainstIntermediateBeat(
      double scoringTime, double beatTime, IntermediateBeatScoringMethodType method,
      const BeatmapInstance* beatmapInstance, const config::GameConfig& gameConfig);

  // ---- Tiles. The first function uses the normal height. The second one also considers the neighbouring tiles.
  static InteractionVisualSizeInformation GetInteractionVisualDefaultSizeInformation(
      const InteractionInfo& info, const TrackSplineData& trackSplineData,
      const TrackSplineBeatmapData& trackSplineBeatmapData);
  static InteractionVisualSizeInformation GetInteractionVisualSizeInformation(
      const InteractionInfo& info, const TrackSplineData& trackSplineData,
      const TrackSplineBeatmapData& trackSplineBeatmapData);

  // ---- Flicks. Positions are in pixels of the screen.
  static FlickData CalculateFlickData(FlickDirection direction, const config::GameConfig& gameConfig);
  static bool FlickDirectionIsVerticalOrHorizontal(FlickDirection direction);
  static float GetDragDistanceThresholdSq(float screenDPI, const config::GameConfig& gameConfig);
  static bool DidFlickHappen(Vec3 startPosition, Vec3 endPosition, const FlickData& flickData, float screenDPI,
                             const config::GameConfig& gameConfig);
};

}  // namespace lumaro
