/*
 * Keeps a pool of line sprites and lends them to the bars that lie between the bottom of the
 * screen and the far end of the track. New song data sizes the pool. After that, each tick turns
 * the song time into a range of beats, takes back the lines that have passed, hands out sprites
 * for new bars and places all active lines on the spline. A sprite is either in the pool or in the
 * active list, which stays sorted by beat so that both ends can be updated cheaply.
 */
#include "game/rhythmgame/visuals/track/TrackBeatLineView.h"

#include "game/app/contexts/DiEngineExtensions.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/config/songs.h"

namespace lumaro {

void TrackBeatLineView::OnInjected() {
  // The immediate call sets processingEnabled before the first tick. Song data comes later, so
  // Tick has to cope with a null beatmapInstance.
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
}

void TrackBeatLineView::RhythmGameDataChanged(
    TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance* instance) {
  trackSplineData = track;
  trackSplineBeatmapData = lanes;
  beatmapInstance = instance;
  EnsureSetup();
}

void TrackBeatLineView::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  processingEnabled = tweakables.IsTweakableProcessingEnabled(RhythmGameTweakables::Tweakable::Track);
  if (visualRoot) visualRoot->SetActive(tweakables.IsTweakableVisualsEnabled(RhythmGameTweakables::Tweakable::Track));
}

// Creates a line for each beat that can be visible at the same time, and a few more.
void TrackBeatLineView::EnsureSetup() {
  // All active lines must be back in the pool first, because the size of the pool is compared with
  // the total that is wanted.
  Reset();
  const TrackSplineBeatmapData& lanes = *trackSplineBeatmapData;
  const float seconds =
      lanes.DefaultTimeForBeatBetweenPerfectAndBottomOfScreen + lanes.DefaultTimeForBeatBetweenVisibleAndPerfect;
  // For example, 2 seconds of visible track at 2 beats per second give 4 + 4 = 8 sprites. The
  // extra 4 cover the rounding and the margin of one beat at both ends in UpdateSprites, even if
  // each bar has a single beat.
  const std::size_t wanted = static_cast<std::size_t>(seconds * beatmapInstance->SecondsToBeatIndex() + 4);
  for (; beatLineSprites.size() > wanted; beatLineSprites.pop_back()) Destroy(beatLineSprites.back()->Owner());
  while (beatLineSprites.size() < wanted)
    beatLineSprites.push_back(Instantiate(*injector, beatLinePrefab, beatLinePrefab->Placement()->Parent()));
  const float width = trackSplineData->FullTrackWidth() * percentageOfFullTrackWidth;
  for (const Ref<RhythmGameSpriteElement>& line : beatLineSprites) {
    line->Initialise(trackSplineData->PixelsPerUnit());
    line->Create(width, line->GetHeightForWidth(width));
    line->SetShown(false);
  }
  beatLinePrefab->SetShown(false);
}

// Hides the active lines and returns them to the pool without destroying them, so the next update
// can use them again.
void TrackBeatLineView::Reset() {
  for (const BeatLineData& line : activeBeatLines) {
    line.BeatLineSprite->SetShown(false);
    beatLineSprites.push_back(line.BeatLineSprite);
  }
  activeBeatLines.clear();
}

void TrackBeatLineView::Tick(double songTime) {
  if (!processingEnabled || !beatmapInstance || !beatmapInstance->SongTemplate()) return;
  // Beat 0 comes after the silent beats. With 4 of them at 0.5 seconds each, a song time of 10
  // becomes 8.
  UpdateSprites(songTime - beatmapInstance->SongTemplate()->SilentBeats * beatmapInstance->BeatIndexToSeconds());
}

void TrackBeatLineView::UpdateSprites(double songTime) {
  const float secondsPerBeat = beatmapInstance->BeatIndexToSeconds(), now = static_cast<float>(songTime);
  // At least 1, since barLength is a divisor below and also the step of the loop that adds lines.
  const int barLength = std::max(beatmapInstance->SongTemplate()->TimeSignature, 1);
  // Rounds up to a beat, shifts it, then cuts it down to the first beat of a bar. With 0.5 seconds
  // per beat and bars of 4, time 5.2 and -1 give 11 - 1 = 10, hence beat 8.
  auto barAt = [&](float time, int more) {
    return barLength * ((static_cast<int>(std::ceil(time / secondsPerBeat)) + more) / barLength);
  };
  const int lowBar = barAt(now - trackSplineBeatmapData->DefaultTimeForBeatBetweenPerfectAndBottomOfScreen, -1);
  const int highBar = barAt(now + trackSplineBeatmapData->DefaultTimeForBeatBetweenVisibleAndPerfect, 1);

  if (!activeBeatLines.empty() && activeBeatLines.front().BeatIndex > lowBar) Reset();  // the song was rewound
  while (!activeBeatLines.empty() && activeBeatLines.front().BeatIndex < lowBar) {
    activeBeatLines.front().BeatLineSprite->SetShown(false);
    beatLineSprites.push_back(activeBeatLines.front().BeatLineSprite);
    activeBeatLines.erase(activeBeatLines.begin());
  }
  // Continues after the last active bar, so no bar gets two lines. After a jump forward the list
  // is empty and filling starts at lowBar.
  int next = activeBeatLines.empty() ? lowBar : activeBeatLines.back().BeatIndex + barLength;
  for (; next <= highBar && !beatLineSprites.empty(); next += barLength) {
    activeBeatLines.push_back({next, beatLineSprites.back()});
    beatLineSprites.pop_back();
    activeBeatLines.back().BeatLineSprite->SetShown(true);
  }
  for (const BeatLineData& line : activeBeatLines)
    trackSplineData->PositionAndOrientTransformOnSpline(
        SplineProgressOf(line.BeatIndex, songTime), *line.BeatLineSprite->Placement());
}

// The line moves linearly and reaches the perfect position exactly on its beat. With a visible
// start of 0.1, perfect at 0.8 and a travel time of 2 seconds, it is at 0.8 - 0.7 / 2 = 0.45 one
// second before the beat.
float TrackBeatLineView::SplineProgressOf(int beatIndex, double songTime) const {
  const float beat = static_cast<float>(beatIndex),
              toPerfect = trackSplineData->SplineProgressOfPerfect - trackSplineData->SplineProgressOfVisibleStart;
  const float travelTime =
      beatmapInstance->GetTimeToTravelBetweenVisibleAndPerfectModifierForBeatIndex(beat) *
      trackSplineBeatmapData->DefaultTimeForBeatBetweenVisibleAndPerfect;
  return trackSplineData->SplineProgressOfPerfect +
         static_cast<float>(songTime - beatmapInstance->BeatIndexToSeconds() * beat) * toPerfect / travelTime;
}

}  // namespace lumaro
