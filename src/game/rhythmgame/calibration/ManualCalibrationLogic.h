#pragma once
#include "core/logging/remote/LogFields.h"
#include "model/config/gameplay.h"

namespace lumaro {

// Finds the player's delay from taps along with a beat. It has no timers: a driver hands it each tap.
//   logic.SetCurrentStep(step);
//   logic.ResetStepStateVariables();
//   if (logic.TouchAreaClicked(now, beatIndex, songTime, beatLength)) logic.AssesLatestCalibration();
// Times and offsets are seconds. An offset is positive for a tap before its beat, and negative for one after it.
class ManualCalibrationLogic {
 public:
  // GetFinalCalibrationValue gives this when the settings choose no taps. A driver must not store it.
  static constexpr float kNoValueSetChosen = -999;

  struct OffsetOutput {
    float preAdjustedOffset = 0;  // from the beat before the tap to the tap
    float adjustedOffset = 0;
    bool withinThreshold = false;  // the tap was matched to the beat before it
    int usingBeatIndex = 0;
  };
  struct TapOutput {
    OffsetOutput offsetOutput;
  };
  // About the newest taps of a step.
  struct ConsideredGoodOutput {
    int historyTakeLastValues = 0;  // how many the step looks at
    int takeMostRecentValues = 0;   // how many there were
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

  void ResetStartingVariables();   // before a calibration
  void ResetStepStateVariables();  // before each step; the progress carries over

  // Empty: the tap was ignored. timeNow is the engine's time, the other three are the beat clock's.
  std::optional<TapOutput> TouchAreaClicked(float timeNow, int beatIndex, double songTime, float beatIndexToSeconds);
  std::optional<AssessmentOutput> AssesLatestCalibration();  // after each accepted tap; moves the progress
  bool CanFinishFromNow() const;

  static OffsetOutput CalculateOffset(double songTime, int beatIndex, float beatIndexToSeconds,
                                      float percentOfBeatConsideredToNext);
  // Matches the tap to the previous, current or next beat: whichever gives the offset nearest to the value.
  static OffsetOutput CalculateOffsetNearestToCurrent(
      std::optional<float> currentCalibrationValue, double songTime, int beatIndex, float beatIndexToSeconds);

  std::optional<float> GetCalibrationValueToUse() const;  // the mean or the median of all taps
  std::optional<float> GetFinalCalibrationValue(float testingPredictedOffset, bool logValues) const;
  float GetMedianForLastStep() const;
  float GetMedianForContributingSteps() const;
  float GetFirstStageCalibrationValue() const { return firstStepCalibrationValue.value_or(0); }

  float GetCalibrationProgress() const { return calibrationProgress; }  // 0 to 1
  void AddCalibrationProgress(float amount);
  void AddCalibrationProgress(bool add);  // the step's amount; the one for a decrease is negative in the content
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

  // Of the whole calibration.
  float calibrationProgress = 0;
  std::optional<int> calibrationProgressDoingPoorHistoryCount;  // the step's taps when a run of poor ones began
  int ignoreSameBeatCounter = 0;
  std::optional<float> firstStepCalibrationValue, firstStageBeatIndexToSeconds, lastStageBeatIndexToSeconds;
  std::vector<double> tapSongTimesHistory;
  std::vector<int> tapBeatIndexHistory, tapBeatIndexUsedHistory;
  std::vector<float> tapOffsetHistory, tapOffsetHistorySorted, tapOffsetHistoryForContributingSteps;

  // Of the current step.
  std::optional<float> lastTappedOffset, lastTappedEngineTime;
  std::optional<int> ignoreSameBeatIndex;
  int calibrationProgressStepsFinishStage = 0;
  int ignoreFirstTapsCounter = 0;
  std::vector<float> tapOffsetHistoryForStep;
};

}  // namespace lumaro
