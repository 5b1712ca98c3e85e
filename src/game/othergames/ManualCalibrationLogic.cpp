#include "game/othergames/ManualCalibrationLogic.h"

#include "core/othergames/Statistics.h"
#include "game/rhythmgame/calibration/ManualCalibrationUtils.h"
#include "logic/utilities/MathUtils.h"
#include "model/config/calibration.h"

namespace lumaro {

namespace {

constexpr int kWrongBeat = 18;

template <class... Pieces> void LogTapAlong(const Pieces&... pieces) {
  Logger::InfoCh(ManualCalibrationUtils::kChannel, pieces...);
}

std::string TextOrNone(std::optional<float> value) { return value ? Concat(*value) : "-none-"; }

template <class T> std::string EntriesText(const std::vector<T>& entries) {
  std::string text;
  for (const T& entry : entries) text += Concat(text.empty() ? "" : ", ", entry);
  return entries.empty() ? "-no entries-" : text;
}

}  // namespace

void ManualCalibrationLogic::ResetStartingVariables() {
  tapSongTimesHistory.clear();
  tapBeatIndexHistory.clear();
  tapBeatIndexUsedHistory.clear();
  tapOffsetHistory.clear();
  tapOffsetHistoryForStep.clear();
  tapOffsetHistorySorted.clear();
  tapOffsetHistoryForContributingSteps.clear();
  calibrationProgress = 0;
  calibrationProgressDoingPoorHistoryCount.reset();
  ignoreSameBeatCounter = 0;
  firstStepCalibrationValue.reset();
  firstStageBeatIndexToSeconds.reset();
  lastStageBeatIndexToSeconds.reset();
}

void ManualCalibrationLogic::ResetStepStateVariables() {
  lastTappedOffset.reset();
  lastTappedEngineTime.reset();
  ignoreSameBeatIndex.reset();
  calibrationProgressStepsFinishStage = 0;
  ignoreFirstTapsCounter = 0;
  tapOffsetHistoryForStep.clear();
}

// ---- A tap

std::optional<ManualCalibrationLogic::TapOutput> ManualCalibrationLogic::TouchAreaClicked(
    float timeNow, int beatIndex, double songTime, float beatIndexToSeconds) {
  if (!settings || !currentStep || IsTapTooEarlyToCount(timeNow)) return std::nullopt;
  const double compensated = songTime + settings->InputLagCompenstation;
  LogTapAlong("Original song time:", songTime, ", adding InputLagCompenstation:", settings->InputLagCompenstation,
              " new song time:", compensated);

  // With a beat length of 0, the result matches no beat, so this also returns.
  const int calculatedIndex = ManualCalibrationUtils::FloorToInt(songTime / beatIndexToSeconds);
  if (calculatedIndex != beatIndex) {
    Logger::ErrorCh(ManualCalibrationUtils::kChannel, kWrongBeat, "The beatIndex passed in:", beatIndex,
                    " doesn't match the calculated beat index:", calculatedIndex);
    return std::nullopt;
  }
  LogTapAlong("Tapped on beat index: ", beatIndex);

  const OffsetOutput offset =
      currentStep->ConsiderPercentToUpcomingBeat
          ? CalculateOffset(compensated, beatIndex, beatIndexToSeconds, settings->PercentOfBeatConsideredToNext)
          : CalculateOffsetNearestToCurrent(GetCalibrationValueToUse(), compensated, beatIndex, beatIndexToSeconds);
  lastTappedOffset = offset.adjustedOffset;
  if (settings->SameBeatIgnore && ignoreSameBeatIndex == offset.usingBeatIndex) {
    LogTapAlong("Ignoring tap because we have already calculated a value for this beat index:", offset.usingBeatIndex);
    ++ignoreSameBeatCounter;
    return std::nullopt;
  }
  RecordTap(offset, beatIndex, songTime, beatIndexToSeconds);
  lastTappedEngineTime = timeNow;
  return TapOutput{offset};
}

// Returns whether to ignore the tap. This is the case for the second tap of a double tap and for the first taps of a
// step.
bool ManualCalibrationLogic::IsTapTooEarlyToCount(float timeNow) {
  if (lastTappedEngineTime && timeNow <= *lastTappedEngineTime + settings->DoubleTapProtectionThreshold) {
    LogTapAlong("Within DoubleTapProtectionThreshold. Ignoring tap.");
    return true;
  }
  if (currentStep->IgnoreFirstTaps <= 0) return false;
  ++ignoreFirstTapsCounter;
  if (ignoreFirstTapsCounter > currentStep->IgnoreFirstTaps) return false;
  LogTapAlong("Ignoring tap because we are still in the ignore tap phase. Counter =", ignoreFirstTapsCounter, "/",
              currentStep->IgnoreFirstTaps);
  return true;
}

void ManualCalibrationLogic::RecordTap(
    const OffsetOutput& offset, int beatIndex, double songTime, float beatIndexToSeconds) {
  ignoreSameBeatIndex = offset.usingBeatIndex;
  LogTapAlong("setting ignoreSameBeatIndex to: ", offset.usingBeatIndex,
              "  *** new calibration *** = ", TextOrNone(GetCalibrationValueToUse()));
  if (firstStageBeatIndexToSeconds) lastStageBeatIndexToSeconds = beatIndexToSeconds;
  else firstStageBeatIndexToSeconds = beatIndexToSeconds;
  tapSongTimesHistory.push_back(songTime);
  tapBeatIndexHistory.push_back(beatIndex);
  tapBeatIndexUsedHistory.push_back(offset.usingBeatIndex);
  tapOffsetHistory.push_back(offset.adjustedOffset);
  tapOffsetHistoryForStep.push_back(offset.adjustedOffset);
  tapOffsetHistorySorted.insert(
      std::ranges::upper_bound(tapOffsetHistorySorted, offset.adjustedOffset), offset.adjustedOffset);
  if (currentStep->ContributesToFinalCalibrationValue)
    tapOffsetHistoryForContributingSteps.push_back(offset.adjustedOffset);
}

ManualCalibrationLogic::OffsetOutput ManualCalibrationLogic::CalculateOffset(
    double songTime, int beatIndex, float beatIndexToSeconds, float percentOfBeatConsideredToNext) {
  const double intoBeat = songTime - static_cast<float>(beatIndex) * beatIndexToSeconds;
  const bool isLate = intoBeat < beatIndexToSeconds * percentOfBeatConsideredToNext;
  const OffsetOutput offset{
      .preAdjustedOffset = static_cast<float>(intoBeat),
      .adjustedOffset = static_cast<float>(isLate ? -intoBeat : beatIndexToSeconds - intoBeat),
      .withinThreshold = isLate,
      .usingBeatIndex = isLate ? beatIndex : beatIndex + 1};
  LogTapAlong(isLate ? "CalculateOffset To current beat: " : "CalculateOffset To next beat: ", offset.usingBeatIndex,
              " adjustedOffset: ", offset.adjustedOffset);
  return offset;
}

ManualCalibrationLogic::OffsetOutput ManualCalibrationLogic::CalculateOffsetNearestToCurrent(
    std::optional<float> currentCalibrationValue, double songTime, int beatIndex, float beatIndexToSeconds) {
  if (!currentCalibrationValue) return {};
  const OffsetOutput own = CalculateOffset(songTime, beatIndex, beatIndexToSeconds, 1);
  struct Candidate {
    const char* name;
    float offset;
    int beat;
  };
  // If two candidates are equally close, the first one in the list is used.
  const Candidate nearest = std::ranges::min(
      {Candidate{"previous", own.adjustedOffset - beatIndexToSeconds, beatIndex - 1},
       Candidate{"current", own.adjustedOffset, own.usingBeatIndex},
       Candidate{"next", beatIndexToSeconds - own.preAdjustedOffset, beatIndex + 1}},
      {}, [&](const Candidate& candidate) { return std::abs(*currentCalibrationValue - candidate.offset); });
  LogTapAlong(Concat("CalculateOffsetNearestToCurrent To ", nearest.name, " beat: "), nearest.beat,
              " adjustedOffset: ", nearest.offset);
  return {.preAdjustedOffset = own.preAdjustedOffset, .adjustedOffset = nearest.offset, .usingBeatIndex = nearest.beat};
}

// ---- Assessment

std::optional<ManualCalibrationLogic::AssessmentOutput> ManualCalibrationLogic::AssesLatestCalibration() {
  if (!settings || !currentStep) return std::nullopt;
  const std::optional<ConsideredGoodOutput> newest = AssessTapsConsideredGood(tapOffsetHistoryForStep);
  if (!newest) return std::nullopt;

  const int stepTaps = static_cast<int>(tapOffsetHistoryForStep.size());
  auto result = AssessmentOutput::AssessmentResult::Continue;
  if (stepTaps > newest->historyTakeLastValues) {
    LogTapAlong("Is within 'good' range? range:", newest->mostRecentRange,
                " range considered good:", newest->rangeConsideredGood, " good:", newest->isRangeConsideredGood);
    if (newest->isRangeConsideredGood) {
      result = AssessGoodTaps();
    } else if (!calibrationProgressDoingPoorHistoryCount) {
      calibrationProgressDoingPoorHistoryCount = stepTaps;
      calibrationProgressStepsFinishStage = 0;
    }
  } else if (stepTaps >= 1 && currentStep->IncreaseAllFirstValuesBy > 0) {
    LogTapAlong("In the first steps where we automatically increase values by:", currentStep->IncreaseAllFirstValuesBy);
    AddCalibrationProgress(currentStep->IncreaseAllFirstValuesBy);
  }
  if (calibrationProgressDoingPoorHistoryCount) AssessPoorRun(stepTaps);
  return AssessmentOutput{result, Average(tapOffsetHistorySorted), Median(tapOffsetHistorySorted), *newest};
}

std::optional<ManualCalibrationLogic::ConsideredGoodOutput> ManualCalibrationLogic::AssessTapsConsideredGood(
    const std::vector<float>& offsets) const {
  if (currentStep->StepHistoryTakeLastValues <= 0) {
    Logger::WarnCh(ManualCalibrationUtils::kChannel,
                   "FirstPassTakeLastValues was less than or equal 0. Needs to be positive. Aborting.");
    return std::nullopt;
  }
  ConsideredGoodOutput newest{
      .historyTakeLastValues = currentStep->StepHistoryTakeLastValues,
      .takeMostRecentValues = std::min(static_cast<int>(offsets.size()), currentStep->StepHistoryTakeLastValues),
      .mostRecentMin = std::numeric_limits<float>::max(),
      .mostRecentMax = std::numeric_limits<float>::lowest(),
      .rangeConsideredGood = currentStep->OffsetsRangeConsideredGood};
  for (auto offset = offsets.rbegin(); offset != offsets.rbegin() + newest.takeMostRecentValues; ++offset) {
    newest.mostRecentMin = std::min(newest.mostRecentMin, *offset);
    newest.mostRecentMax = std::max(newest.mostRecentMax, *offset);
    newest.mostRecentTotal += *offset;
  }
  newest.mostRecentRange = newest.mostRecentMax - newest.mostRecentMin;
  newest.isRangeConsideredGood = newest.mostRecentRange <= newest.rangeConsideredGood;
  return newest;
}

ManualCalibrationLogic::AssessmentOutput::AssessmentResult ManualCalibrationLogic::AssessGoodTaps() {
  IncreaseCalibrationProgress();
  calibrationProgressDoingPoorHistoryCount.reset();
  const float required = currentStep->ProgressRequiredToFinish;
  if (calibrationProgress < required && !logic::MathUtils::Approximately(calibrationProgress, required))
    return AssessmentOutput::AssessmentResult::Continue;
  if (!firstStepCalibrationValue) firstStepCalibrationValue = GetCalibrationValueToUse();
  if (!currentStep->CanFinishFromThisStep) {
    LogTapAlong("At stage limit. Moving to next step.");
    return AssessmentOutput::AssessmentResult::GoToNextStep;
  }
  LogTapAlong("At stage limit. Increasing steps at 1 counter:", calibrationProgressStepsFinishStage);
  ++calibrationProgressStepsFinishStage;
  return AssessmentOutput::AssessmentResult::Continue;
}

// Each bad tap still adds a little progress. After too many bad taps in a row, the progress decreases once.
void ManualCalibrationLogic::AssessPoorRun(int stepTaps) {
  GiveSmallAmountOfProgress();
  const int tapsAfter = stepTaps - *calibrationProgressDoingPoorHistoryCount;
  LogTapAlong(
      "Considered doing poorly. counter:", *calibrationProgressDoingPoorHistoryCount, ", taps after:", tapsAfter);
  if (tapsAfter <= currentStep->ProgressNumberOfBadTapsToStartDecrease) return;
  DecreaseCalibrationProgress();
  calibrationProgressDoingPoorHistoryCount.reset();
}

bool ManualCalibrationLogic::CanFinishFromNow() const {
  return settings && calibrationProgressStepsFinishStage >= settings->SecondPassGoodTapsToFinish;
}

// ---- Value

std::optional<float> ManualCalibrationLogic::GetCalibrationValueToUse() const {
  if (!settings) {
    Logger::WarnCh(ManualCalibrationUtils::kChannel, "No settings - cannot decide which value to set. Aborting.");
    return std::nullopt;
  }
  if (settings->ValueToSetCalibrationWith == config::ManualCalibrationValueToUse::Mean)
    return Average(tapOffsetHistorySorted);
  if (settings->ValueToSetCalibrationWith == config::ManualCalibrationValueToUse::Median)
    return Median(tapOffsetHistorySorted);
  Logger::WarnCh(ManualCalibrationUtils::kChannel, "No 'value to use set' in CMS. Not doing anything.");
  return std::nullopt;
}

float ManualCalibrationLogic::GetMedianForLastStep() const { return MedianUnsorted(tapOffsetHistoryForStep); }

float ManualCalibrationLogic::GetMedianForContributingSteps() const {
  return MedianUnsorted(tapOffsetHistoryForContributingSteps);
}

std::optional<float> ManualCalibrationLogic::GetFinalCalibrationValue(
    float testingPredictedOffset, bool logValues) const {
  using ValueSets = config::ManualCalibrationValueSetsToUse;
  const std::optional<float> ofAllTaps = GetCalibrationValueToUse();
  if (!ofAllTaps) return std::nullopt;
  if (logValues)
    LogTapAlong("Our first stage calibration value was:", GetFirstStageCalibrationValue(),
                ", our 2nd stage calibration was:", GetMedianForLastStep());
  if (testingStepSetup && testingStepSetup->TestingStepEnabled) {
    if (logValues)
      LogTapAlong("Our original calibration from stage 1 & 2 was:", *ofAllTaps,
                  ", after the testing step it will be:", testingPredictedOffset);
    return testingPredictedOffset;
  }
  auto use = [logValues](const char* line, float value) {
    if (logValues) LogTapAlong(line, value);
    return value;
  };
  switch (settings->ValueSetsToUse) {
    case ValueSets::CombinationOfBothStages: return use("Using combination of both stages:", *ofAllTaps);
    case ValueSets::JustFirstStage: return use("Using values from just first stage:", GetFirstStageCalibrationValue());
    case ValueSets::JustLastStage: return use("Using values from just last stage:", GetMedianForLastStep());
    case ValueSets::StepContributionBools:
      return use("Using values from stages that are marked to contribute:", GetMedianForContributingSteps());
    default: return kNoValueSetChosen;
  }
}

// ---- Progress

void ManualCalibrationLogic::AddCalibrationProgress(float amount) {
  const float before = calibrationProgress;
  calibrationProgress = std::clamp(before + amount, 0.0f, 1.0f);
  LogTapAlong("Adjusted calibration progress.", amount, ". Before:", before, ". Now:", calibrationProgress);
}

void ManualCalibrationLogic::AddCalibrationProgress(bool add) {
  if (!currentStep) return;
  LogTapAlong(add ? "Increasing calibration progress" : "Decreasing calibration progress");
  AddCalibrationProgress(add ? currentStep->ProgressIncreaseAmount : currentStep->ProgressDecreaseAmount);
}

void ManualCalibrationLogic::GiveSmallAmountOfProgress() {
  if (currentStep) AddCalibrationProgress(currentStep->ProgressDoingPoorEachAmount);
}

LogFields ManualCalibrationLogic::GetFullDebugOutput() const {
  LogFields output;
  if (!settings) return output;
  output["calibrationProgress"] = double{calibrationProgress};
  output["calibrationProgressDoingPoorHistoryCount"] =
      std::int64_t{calibrationProgressDoingPoorHistoryCount.value_or(-1)};
  output["calibrationProgressStepsAt1"] = std::int64_t{calibrationProgressStepsFinishStage};
  output["mean"] = double{Average(tapOffsetHistorySorted)};
  output["median"] = double{Median(tapOffsetHistorySorted)};
  output["medianOfLastStage"] = double{GetMedianForLastStep()};
  output["PercentOfBeatConsideredToNext"] = double{settings->PercentOfBeatConsideredToNext};
  output["ValueToSetCalibrationWith"] = std::string(EnumName(settings->ValueToSetCalibrationWith));
  output["calibrationValueToUse"] = TextOrNone(GetFinalCalibrationValue(0, /*logValues=*/false));
  output["firstStepCalibrationValue"] = TextOrNone(firstStepCalibrationValue);
  output["InputLagCompenstation"] = double{settings->InputLagCompenstation};
  output["ignoreSameBeatCounter"] = Concat(ignoreSameBeatCounter);
  output["tapSongTimesHistory"] = EntriesText(tapSongTimesHistory);
  output["tapBeatIndexHistory"] = EntriesText(tapBeatIndexHistory);
  output["tapBeatIndexUsedHistory"] = EntriesText(tapBeatIndexUsedHistory);
  output["tapOffsetHistory"] = EntriesText(tapOffsetHistory);
  output["tapOffsetHistorySorted"] = EntriesText(tapOffsetHistorySorted);
  output["firstStageBeatIndexToSeconds"] = TextOrNone(firstStageBeatIndexToSeconds);
  output["lastStageBeatIndexToSeconds"] = TextOrNone(lastStageBeatIndexToSeconds);
  return output;
}

}  // namespace lumaro
