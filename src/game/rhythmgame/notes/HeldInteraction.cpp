/*
 * Holds the shared logic of notes that are held: it takes one finger, then reports the beats that
 * pass as earned, missed or felt. Derived classes implement TakeTouch and call the update
 * functions from their tick and at the end of the note. Two indices, nextIntermediateBeat and
 * nextHapticBeat, remember how far each list of beats has been handled. isTouching decides what
 * happens to a beat when it passes, so derived classes must change it at the right moment.
 */
#include "game/rhythmgame/notes/HeldInteraction.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/TouchInput.h"

namespace lumaro {

void HeldInteraction::Setup(const InteractionSetup& setup) {
  Interaction::Setup(setup);
  // One score per beat, with the same index as in IntermediateBeatTimes. GetScorePoints relies on
  // this.
  intermediateBeatScores.assign(info.IntermediateBeatTimes.size(), 0);
  const config::SongTemplate* song = gameInteractionData->Song();
  // If the device already vibrates at the start of the note, a beat at the same time is left out.
  hapticBeatTimes = InteractionUtils::GenerateHapticBeatTimes(
      info.StartBeatIndex, info.HapticBeatsEndIndex, info.TimePerBeat,
      InteractionUtils::GetBeatmapHoldHapticBeatType(song, *gameConfig),
      /*ignoreFirstIndex=*/gameInteractionData->TriggerHapticOnHoldStart());
  // Both flags are read once here, so a note keeps the same rules while it is played.
  onlyTickWhenTouching = gameInteractionData->HoldScoreOnlyTickWhenTouchingFix();
  scoresWhereTheFingerIs = gameInteractionData->HoldScoreFix();
}

void HeldInteraction::Reset() {
  Interaction::Reset();
  isTouching = false;
  nextIntermediateBeat = nextHapticBeat = 0;
  std::fill(intermediateBeatScores.begin(), intermediateBeatScores.end(), 0);
}

bool HeldInteraction::OnTouchStart(TouchInput* touch, double songTime, double songTimeOfTouchPoint) {
  // A finished note takes no touch, and a second finger cannot take over a note that is already
  // held.
  if (logicComplete || isTouching) return false;
  TakeTouch(touch, songTime, songTimeOfTouchPoint);
  return true;
}

void HeldInteraction::BeginTouch(const TouchInput& touch) {
  isBeingHandled = isTouching = true;
  touchFingerId = touch.FingerId;
}

bool HeldInteraction::PassesBeat(double scoringTime, double beatTime, BeatTest test) const {
  return InteractionUtils::TestSongTimeAgainstIntermediateBeat(
      scoringTime, beatTime, test, beatmapInstance, *gameConfig);
}

void HeldInteraction::SkipExpiredBeats(double songTime) {
  const std::vector<double>& beats = info.IntermediateBeatTimes;
  if (!gameInteractionData->HoldScoreDisregardExpiredPointsOnTouch() || nextIntermediateBeat >= beats.size()) return;
  double scoringTime = ScoringTime(songTime);
  // Searches backwards for the last beat that is over and outside the perfect threshold; the index
  // then points to the beat after it. With beats at 1, 2 and 3 and a touch at 2.5, the search
  // stops at beat 2 and the index becomes 2, the beat at 3. If the touch is still within the
  // threshold of beat 2, the index becomes 1 and that beat can be earned. If no beat has expired,
  // it ends at 0.
  for (nextIntermediateBeat = beats.size(); nextIntermediateBeat > 0; --nextIntermediateBeat) {
    double beat = beats[nextIntermediateBeat - 1];
    if (PassesBeat(scoringTime, beat, BeatTest::IfSongTimeIsAfter) &&
        !PassesBeat(scoringTime, beat, BeatTest::IfSongTimeIsWithinPerfectThreshold))
      return;
  }
}

void HeldInteraction::UpdateIntermediateBeats(double songTime, BeatTest test) {
  const std::vector<double>& beats = info.IntermediateBeatTimes;
  double scoringTime = ScoringTime(songTime);
  // A long frame can pass several beats, so this loops until a beat fails the test. The index
  // never goes back here, so one call cannot report a beat twice.
  for (; nextIntermediateBeat < beats.size() && PassesBeat(scoringTime, beats[nextIntermediateBeat], test);
       ++nextIntermediateBeat) {
    int beat = static_cast<int>(nextIntermediateBeat);
    double oneBeatLater = beats[nextIntermediateBeat] + info.TimePerBeat;
    // An earned beat completes one beat after its time, or now if that is later. For a beat at 2.0
    // with 0.5 per beat, a scoring time of 2.1 gives 2.5 and one of 2.8 gives 2.8.
    if (isTouching) ReportBeat(beat, songTime, std::max(scoringTime, oneBeatLater));
    else Report(NoteMoment::BeatMissed, oneBeatLater, beat);
  }
}

void HeldInteraction::ReportBeat(int beat, double, double timeOfComplete) {
  Report(NoteMoment::Beat, timeOfComplete, beat);
}

void HeldInteraction::UpdateHapticBeats(double songTime) {
  // The index also advances without a finger. Otherwise a late touch would trigger all earlier
  // vibrations at once.
  for (; nextHapticBeat < hapticBeatTimes.size() &&
         InteractionUtils::TimeIsAheadOrTheSame(songTime, hapticBeatTimes[nextHapticBeat]);
       ++nextHapticBeat)
    if (isTouching)
      Report(NoteMoment::HapticBeat, std::max(songTime, hapticBeatTimes[nextHapticBeat] + info.TimePerBeat),
             static_cast<int>(nextHapticBeat));
}

HeldInteraction::BeatTest HeldInteraction::TestForEnd(bool forcedEnd) const {
  // Only an end forced by the note itself can give all remaining beats; lifting the finger early
  // cannot.
  if (forcedEnd && gameInteractionData->HoldScoreGiveAllAtEndFix()) return BeatTest::GiveAll;
  return gameInteractionData->HoldScoreLenientEndFix()
             ? BeatTest::IfSongTimeIsWithinPerfectThresholdOrAfter
             : BeatTest::IfSongTimeIsAfter;
}

int HeldInteraction::RawIntermediateBeatsScore() const {
  int sum = 0;
  for (int points : intermediateBeatScores) sum += points;
  return sum;
}

std::vector<ScorePoint> HeldInteraction::GetScorePoints() const {
  std::vector<ScorePoint> points = Interaction::GetScorePoints();
  for (std::size_t beat = 0; beat < intermediateBeatScores.size(); ++beat)
    points.push_back({.Time = info.IntermediateBeatTimes[beat], .Score = intermediateBeatScores[beat]});
  // The flick counts as a further score point at the end of the note, after those of the beats.
  if (HasFlick()) points.push_back({.Time = info.EndExecuteTime, .Score = EndScore().points, .IncrementsStreak = true});
  return points;
}

}  // namespace lumaro
