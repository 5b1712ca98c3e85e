#pragma once
#include "game/rhythmgame/track/BendyTrackCreator.h"

namespace lumaro {

// What is to differ from a track's own shape. TrackLayout explains the values; one that is missing leaves the track's.
struct RhythmGameSetupActivator_TrackData {
  std::optional<float> ScreenWidthPercentageAtStart, ScreenHeightPercentageAtStart;
  std::optional<float> ScreenHeightPercentageOfPerfect;
  std::optional<float> ScreenWidthPercentageOfEndPoint, ScreenHeightPercentageOfEndPoint;
  std::optional<float> FadeStartProgress, FadeEndProgress;
  std::optional<float> BendStartProgress, BendEndProgress, BendStrengthMultiplier;
  std::optional<float> PerfectZoneMaxPercentageOfIndent, PerfectZoneMinPercentageOfIndent;
  std::optional<float> TimeForInteractionToTravelFromVisibleToPerfect;

  void ApplyTo(TrackLayout& layout) const;
};

}  // namespace lumaro
