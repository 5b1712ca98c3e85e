#pragma once
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionUtils.h"

namespace lumaro {

// What all notes have in common on which a finger stays: the beats inside them, some of which score and some are felt.
class HeldInteraction : public Interaction {
 public:
  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  bool OnTouchStart(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;

  bool IsTouching() const { return isTouching; }
  int TouchFingerId() const { return touchFingerId; }
  double TimeForStartPerfect() const { return info.StartExecuteTime; }
  int RawIntermediateBeatsScore() const;
  int CalculateMaxPossibleIntermediateBeatsScore(int scorePerBeat) const {
    return scorePerBeat * static_cast<int>(intermediateBeatScores.size());
  }
  std::vector<ScorePoint> GetScorePoints() const override;

  // By whoever judges it, while the note reports the beat.
  void SetIntermediateBeatScore(int index, int points) { intermediateBeatScores.at(index) = points; }

 protected:
  using BeatTest = InteractionUtils::IntermediateBeatScoringMethodType;

  virtual int StartScore() const = 0;
  virtual void IntermediateBeatComplete(int beat, double songTime, double timeOfComplete) = 0;
  virtual void IntermediateBeatFailed(int beat, double timeOfFail) = 0;
  virtual void HapticBeatComplete(int beat, double timeOfComplete) = 0;

  void BeginTouch(const TouchInput& touch);
  void SkipExpiredBeats(double songTime);  // they are neither earned nor lost; only where the feature flag asks for it
  void UpdateIntermediateBeats(double songTime, BeatTest test);
  void UpdateHapticBeats(double songTime);
  // which beats a finger still earns when it lifts, or when the end has come
  BeatTest TestForEnd(bool forcedEnd) const;

  bool isTouching = false;
  int touchFingerId = 0;
  // seconds that the finger is below the perfect line; 0 unless the start snapped to it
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
