#pragma once
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionUtils.h"

namespace lumaro {

// The base class of notes that the player must hold. They contain beats that give points or make the device vibrate.
class HeldInteraction : public Interaction {
 public:
  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  bool OnTouchStart(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;

  bool IsTouching() const { return isTouching; }
  int RawIntermediateBeatsScore() const;
  int CalculateMaxPossibleIntermediateBeatsScore(int scorePerBeat) const {
    return scorePerBeat * static_cast<int>(intermediateBeatScores.size());
  }
  int Score() const override { return Interaction::Score() + RawIntermediateBeatsScore(); }
  std::vector<ScorePoint> GetScorePoints() const override;

  // Called by the InteractionJudge while the note reports the beat.
  void SetIntermediateBeatScore(int index, int points) { intermediateBeatScores.at(index) = points; }

 protected:
  using BeatTest = InteractionUtils::IntermediateBeatScoringMethodType;

  virtual void ReportBeat(int beat, double songTime, double timeOfComplete);

  void BeginTouch(const TouchInput& touch);
  // Skips beats before the touch, so that they are neither earned nor missed; needs a feature flag.
  void SkipExpiredBeats(double songTime);
  void UpdateIntermediateBeats(double songTime, BeatTest test);
  void UpdateHapticBeats(double songTime);
  // Returns which beats the player still earns at the end of the note, or when the finger is lifted.
  BeatTest TestForEnd(bool forcedEnd) const;

  bool isTouching = false;
  // How many seconds the finger is below the perfect line. 0 unless the start was moved to the line.
  double holdStartOffsetFromPerfect = 0;
  bool onlyTickWhenTouching = false;

 private:
  bool PassesBeat(double scoringTime, double beatTime, BeatTest test) const;
  double ScoringTime(double songTime) const {
    return scoresWhereTheFingerIs ? songTime - holdStartOffsetFromPerfect : songTime;
  }

  Inject<BeatmapInstance> beatmapInstance;
  std::vector<int> intermediateBeatScores;
  std::vector<double> hapticBeatTimes;
  std::size_t nextIntermediateBeat = 0, nextHapticBeat = 0;
  bool scoresWhereTheFingerIs = false;
};

}  // namespace lumaro
