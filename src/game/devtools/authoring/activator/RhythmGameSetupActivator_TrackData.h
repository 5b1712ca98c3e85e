#pragma once
#include "game/rhythmgame/track/BendyTrackCreator.h"

namespace lumaro {

// Overrides for the shape of a track. TrackLayout explains the values. A value that is nullopt changes nothing.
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
