#pragma once
#include "core/logging/remote/LogFields.h"
#include "model/config/calibration.fwd.h"

namespace lumaro {

// Calculates the player's audio delay from taps to a beat. It has no timer. Other code passes each tap to it:
//   logic.SetCurrentStep(step);
//   logic.ResetStepStateVariables();
//   if (logic.TouchAreaClicked(now, beatIndex, songTime, beatLength)) logic.AssesLatestCalibration();
// Times and offsets are in seconds. An offset is positive for a tap before its beat, and negative for a tap after it.
class ManualCalibrationLogic {
 public:
  // GetFinalCalibrationValue returns this if the settings select no taps. It must not be stored.
  static constexpr float kNoValueSetChosen = -999;

  struct OffsetOutput {
    float preAdjustedOffset = 0;  // the time between the last beat and the tap
    float adjustedOffset = 0;
    bool withinThreshold = false;  // the tap belongs to the last beat, not to the next one
    int usingBeatIndex = 0;
  };
  struct TapOutput {
    OffsetOutput offsetOutput;
  };
  // The latest taps of a step.
  struct ConsideredGoodOutput {
    int historyTakeLastValues = 0;  // the number of taps that the step compares
    int takeMostRecentValues = 0;   // the number of taps that exist
    float mostRecentMin = 0, mostRecentMax = 0, mostRecentRange = 0, mostRecentTotal = 0;
    float rangeConsideredGood = 0;
    bool isRangeConsideredGood = false;
  };
  struct AssessmentOutput {
    enum class AssessmentResult { Error, Continue, GoToNextStep };
    AssessmentResult result = AssessmentResult::Error;
    float mean = 0, median = 0;
    ConsideredGoodOutput consideredGoodOutput;
  };

  void SetSettings(Ptr<config::ManualCalibrationCommonSettings> value) { settings = std::move(value); }
  void SetCurrentStep(Ptr<config::ManualCalibrationStep> value) { currentStep = std::move(value); }
  void SetTestingStepSetup(Ptr<config::ManualCalibrationTestingStepSetup> value) {
    testingStepSetup = std::move(value);
  }
  const Ptr<config::ManualCalibrationCommonSettings>& GetSettings() const { return settings; }
  const Ptr<config::ManualCalibrationStep>& GetCurrentStep() const { return currentStep; }
  const Ptr<config::ManualCalibrationTestingStepSetup>& GetTestingStepSetup() const { return testingStepSetup; }

  void ResetStartingVariables();   // call this before a calibration
  void ResetStepStateVariables();  // call this before each step; keeps the progress

  // Returns nullopt if the tap is ignored. timeNow is the engine's time. The other arguments come from the beat clock.
  std::optional<TapOutput> TouchAreaClicked(float timeNow, int beatIndex, double songTime, float beatIndexToSeconds);
  std::optional<AssessmentOutput> AssesLatestCalibration();  // call this after each accepted tap; changes the progress
  bool CanFinishFromNow() const;

  static OffsetOutput CalculateOffset(double songTime, int beatIndex, float beatIndexToSeconds,
                                      float percentOfBeatConsideredToNext);
  // Assigns the tap to the previous, the current or the next beat. It uses the one whose offset is closest to the
  // current value.
  static OffsetOutput CalculateOffsetNearestToCurrent(
      std::optional<float> currentCalibrationValue, double songTime, int beatIndex, float beatIndexToSeconds);

  std::optional<float> GetCalibrationValueToUse() const;  // the mean or the median of all taps
  std::optional<float> GetFinalCalibrationValue(float testingPredictedOffset, bool logValues) const;
  float GetMedianForLastStep() const;
  float GetMedianForContributingSteps() const;
  float GetFirstStageCalibrationValue() const { return firstStepCalibrationValue.value_or(0); }

  float GetCalibrationProgress() const { return calibrationProgress; }  // 0 to 1
  void AddCalibrationProgress(float amount);
  // Adds the step's amount for an increase or a decrease; the one for a decrease is negative.
  void AddCalibrationProgress(bool add);
  void IncreaseCalibrationProgress() { AddCalibrationProgress(/*add=*/true); }
  void DecreaseCalibrationProgress() { AddCalibrationProgress(/*add=*/false); }
  void GiveSmallAmountOfProgress();

  const std::vector<double>& GetTapSongTimesHistory() const { return tapSongTimesHistory; }
  const std::vector<int>& GetTapBeatIndexHistory() const { return tapBeatIndexHistory; }
  const std::vector<int>& GetTapBeatIndexUsedHistory() const { return tapBeatIndexUsedHistory; }
  const std::vector<float>& GetTapOffsetHistory() const { return tapOffsetHistory; }
  const std::vector<float>& GetTapOffsetHistoryForStep() const { return tapOffsetHistoryForStep; }
  const std::vector<float>& GetTapOffsetHistorySorted() const { return tapOffsetHistorySorted; }
  LogFields GetFullDebugOutput() const;  // empty without settings

 private:
  bool IsTapTooEarlyToCount(float timeNow);
  void RecordTap(const OffsetOutput& offset, int beatIndex, double songTime, float beatIndexToSeconds);
  std::optional<ConsideredGoodOutput> AssessTapsConsideredGood(const std::vector<float>& offsets) const;
  AssessmentOutput::AssessmentResult AssessGoodTaps();
  void AssessPoorRun(int stepTaps);

  Ptr<config::ManualCalibrationCommonSettings> settings;
  Ptr<config::ManualCalibrationStep> currentStep;
  Ptr<config::ManualCalibrationTestingStepSetup> testingStepSetup;

  // Valid for the whole calibration.
  float calibrationProgress = 0;
  // The number of taps in the step when the bad taps started.
  std::optional<int> calibrationProgressDoingPoorHistoryCount;
  int ignoreSameBeatCounter = 0;
  std::optional<float> firstStepCalibrationValue, firstStageBeatIndexToSeconds, lastStageBeatIndexToSeconds;
  std::vector<double> tapSongTimesHistory;
  std::vector<int> tapBeatIndexHistory, tapBeatIndexUsedHistory;
  std::vector<float> tapOffsetHistory, tapOffsetHistorySorted, tapOffsetHistoryForContributingSteps;

  // Valid for the current step.
  std::optional<float> lastTappedOffset, lastTappedEngineTime;
  std::optional<int> ignoreSameBeatIndex;
  int calibrationProgressStepsFinishStage = 0;
  int ignoreFirstTapsCounter = 0;
  std::vector<float> tapOffsetHistoryForStep;
};

}  // namespace lumaro
