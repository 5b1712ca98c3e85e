/*
 * Shows one coloured strip along a lane and works out its opacity from the song time. Starting a
 * highlight stores its start, end and colour, and TickVisual then fades the strip or hides it once
 * the time leaves that range. Stopping a steady highlight only turns it into a fading one, so both
 * kinds end in the same way.
 */
#include "game/rhythmgame/visuals/track/TrackControllerViewLaneFeedback.h"

#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

void TrackControllerViewLaneFeedback::SetupForLane(
    const TrackSplineData& track, const TrackSplineBeatmapData& lanes, int laneIndex) {
  const float length = endSplineProgress - startSplineProgress;
  laneHighlightSpriteMesh->Initialise(track.PixelsPerUnit());
  laneHighlightSpriteMesh->Create(lanes.LaneWidth, length * track.Spline.TotalLength());
  const float side = lanes.GetTrackWidthMultiplierForLaneCenter(laneIndex) * track.FullTrackWidth();
  // The sprite is placed by its centre: a strip from 0.2 to 1 sits at progress 0.6.
  track.PositionAndOrientTransformOnSpline(startSplineProgress + length / 2, side, 0, *Placement());
  ResetHighlight();
}

void TrackControllerViewLaneFeedback::HighlightWithColor(double songTime, Color color) {
  // The end time is never reached, so the light stays until it is stopped, reset or the song is
  // rewound to before its start.
  Highlight(songTime, std::numeric_limits<double>::max(), color, /*fades=*/false);
}

void TrackControllerViewLaneFeedback::HighlightWithColor(double songTime, Color color, double timeToFadeOut) {
  Highlight(songTime, songTime + timeToFadeOut, color, /*fades=*/true);
}

void TrackControllerViewLaneFeedback::Highlight(double songTime, double endTime, Color color, bool fades) {
  if (!developerSettings->DebugSettings_LaneFeedback.Value()) return;
  songTimeOfHighlight = songTime;
  songTimeOfHighlightEnd = endTime;
  highlightColor = color;
  fadeHighlight = fades;
  showingHighlight = true;
  // The fade counts from the moment of the event, not from this call. A miss at 10.0 with a fade
  // of 0.4 seconds that is reported after the tick at 10.2 starts at half its opacity.
  ShowAt(std::max(songTime, songTimeOfTick));  // a miss is told some time after its moment
  laneHighlightSpriteMesh->SetShown(true);
}

void TrackControllerViewLaneFeedback::StopHighlight(double songTime, double timeToFadeOut) {
  // A hidden light stays hidden, also when the developer setting has suppressed the highlight.
  if (!showingHighlight) return;
  songTimeOfHighlight = songTime;
  songTimeOfHighlightEnd = songTime + timeToFadeOut;
  fadeHighlight = true;
}

void TrackControllerViewLaneFeedback::ResetHighlight() {
  showingHighlight = false;
  laneHighlightSpriteMesh->SetShown(false);
}

void TrackControllerViewLaneFeedback::TickVisual(double songTime) {
  // Stored even while nothing is lit, because Highlight needs the latest time.
  songTimeOfTick = songTime;
  if (!showingHighlight) return;
  // songTime can be earlier after a rewind
  if (songTime < songTimeOfHighlight || songTime >= songTimeOfHighlightEnd) return ResetHighlight();
  if (fadeHighlight) ShowAt(songTime);
}

void TrackControllerViewLaneFeedback::ShowAt(double songTime) {
  // Works on a copy, so the fade is always computed from the full colour and does not add up from
  // tick to tick.
  Color color = highlightColor;
  if (fadeHighlight) {
    const double faded = (songTime - songTimeOfHighlight) / (songTimeOfHighlightEnd - songTimeOfHighlight);
    color.a *= static_cast<float>(std::clamp(1 - faded, 0.0, 1.0));
  }
  laneHighlightSpriteMesh->SetTint(color);
}

}  // namespace lumaro
