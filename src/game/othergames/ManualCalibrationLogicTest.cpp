/*
 * Feeds taps at fixed times to ManualCalibrationLogic and checks which beat each one is assigned
 * to, the offset, the progress and the final value. The fixture's Tap derives the beat data from a
 * single time and assesses each accepted tap before it sends the next. The logic holds the same
 * settings and step objects as the fixture, so a test starts a second step by changing them and
 * calling ResetStepStateVariables.
 */
#include "game/othergames/ManualCalibrationLogic.h"

#include <gtest/gtest.h>

#include "model/config/calibration.h"

namespace lumaro {

namespace {

// Beats take half a second. A step compares its last two taps. They are good if they differ by at most 50 ms.
struct TapAlong : testing::Test {
  using Result = ManualCalibrationLogic::AssessmentOutput::AssessmentResult;

  TapAlong() {
    // With beats of 0.5 s, the border to the next beat lies 0.25 s after the last one.
    settings->PercentOfBeatConsideredToNext = 0.5f;
    settings->DoubleTapProtectionThreshold = 0.125f;
    settings->SameBeatIgnore = true;
    settings->ValueToSetCalibrationWith = config::ManualCalibrationValueToUse::Median;
    settings->SecondPassGoodTapsToFinish = 2;
    step->ConsiderPercentToUpcomingBeat = true;
    step->StepHistoryTakeLastValues = 2;
    step->OffsetsRangeConsideredGood = 0.05f;
    step->IncreaseAllFirstValuesBy = 0.1f;
    step->ProgressIncreaseAmount = 0.2f;
    step->ProgressDecreaseAmount = -0.15f;
    step->ProgressDoingPoorEachAmount = 0.01f;
    step->ProgressNumberOfBadTapsToStartDecrease = 1;
    step->ProgressRequiredToFinish = 0.6f;
    logic.SetSettings(settings);
    logic.SetCurrentStep(step);
  }
  // Returns the last result.
  Result Tap(const std::vector<double>& times) {
    // Error remains if no tap is accepted. An ignored tap after an accepted one leaves the earlier
    // result.
    Result result = Result::Error;
    // Beat 0 is at 0 s, so twice the time, cut to an integer, is the last beat: 3.7 gives 7, which
    // is at 3.5 s.
    for (double time : times)
      if (logic.TouchAreaClicked(static_cast<float>(time), static_cast<int>(time * 2), time, 0.5f))
        result = logic.AssesLatestCalibration()->result;
    return result;
  }

  // Must be declared before settings and step, because their initializers use it.
  DrovikRoot root;
  Ptr<config::ManualCalibrationCommonSettings> settings = New<config::ManualCalibrationCommonSettings>(root);
  Ptr<config::ManualCalibrationStep> step = New<config::ManualCalibrationStep>(root);
  ManualCalibrationLogic logic;
};

}  // namespace

TEST_F(TapAlong, TapsAreMatchedToBeatsAndMoveTheProgress) {
  const struct {
    const char* what;
    std::vector<double> times;
    std::vector<int> beats;
    float value, progress;
    Result result = Result::Continue;
  } cases[] = {
      {"late", {3.7}, {7}, -0.2f, 0.1f},
      {"early", {3.8}, {8}, 0.2f, 0.1f},
      {"half-way counts as early", {3.75}, {8}, 0.25f, 0.1f},
      {"a double tap", {1.1875, 1.3125}, {2}, -0.1875f, 0.1f},
      {"the same beat twice", {0.9, 1.1}, {2}, 0.1f, 0.1f},
      {"a steady run", {1.1, 1.6, 2.1, 2.6}, {2, 3, 4, 5}, -0.1f, 0.6f, Result::GoToNextStep},
      {"a poor run", {1, 1.7, 2, 2.7, 3}, {2, 3, 4, 5, 6}, 0, 0.08f}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    logic.ResetStartingVariables();
    logic.ResetStepStateVariables();
    EXPECT_EQ(Tap(c.times), c.result);
    // The tap at 1.3125 would belong to beat 3, so only the double-tap limit of 0.125 s can drop
    // it. The taps at 0.9 and 1.1 are further apart than that, but both belong to beat 2.
    EXPECT_EQ(logic.GetTapBeatIndexUsedHistory(), c.beats);
    EXPECT_NEAR(*logic.GetCalibrationValueToUse(), c.value, 1e-5);
    // The steady run adds 0.1 + 0.1 + 0.2 + 0.2 = 0.6, which is enough to finish. The poor run
    // gives 0.1 + 0.1 + 3 * 0.01 - 0.15 = 0.08.
    EXPECT_NEAR(logic.GetCalibrationProgress(), c.progress, 1e-5);
  }
}

TEST_F(TapAlong, TheSettingsChooseWhichStepsMakeTheFinalValue) {
  using ValueSets = config::ManualCalibrationValueSetsToUse;
  step->ContributesToFinalCalibrationValue = true;
  // The offsets are -0.2, -0.22, -0.24 and -0.24, so their median is -0.23.
  ASSERT_EQ(Tap({1.2, 1.72, 2.24, 2.74}), Result::GoToNextStep);

  // The second step uses the current value. It therefore counts 0.3 s after a beat as late, and not as early for the
  // next beat.
  step->ContributesToFinalCalibrationValue = false;
  step->ConsiderPercentToUpcomingBeat = false;
  step->CanFinishFromThisStep = true;
  step->IgnoreFirstTaps = 1;
  logic.ResetStepStateVariables();
  // The tap at 4 is skipped as the first of the step. The other three have an offset of -0.3, but
  // one more good tap is needed.
  Tap({4, 4.8, 5.3, 5.8});
  EXPECT_FALSE(logic.CanFinishFromNow());
  Tap({6.3});
  EXPECT_TRUE(logic.CanFinishFromNow());

  // The median of both steps lies between -0.3 and -0.24, which gives -0.27. The contribution
  // flags leave only the first step.
  for (auto [sets, value] :
       {std::pair{ValueSets::CombinationOfBothStages, -0.27f},
        {ValueSets::JustFirstStage, -0.23f},
        {ValueSets::JustLastStage, -0.3f},
        {ValueSets::StepContributionBools, -0.23f},
        {ValueSets::None, ManualCalibrationLogic::kNoValueSetChosen}}) {
    settings->ValueSetsToUse = sets;
    EXPECT_NEAR(*logic.GetFinalCalibrationValue(0, /*logValues=*/true), value, 1e-5) << EnumName(sets);
  }
  const auto testingStep = New<config::ManualCalibrationTestingStepSetup>(root);
  testingStep->TestingStepEnabled = true;
  logic.SetTestingStepSetup(testingStep);
  // The settings still select no value set here, so this value can only come from the testing
  // step.
  EXPECT_EQ(logic.GetFinalCalibrationValue(-0.125f, /*logValues=*/true), -0.125f) << "a testing step has the last word";
  // Beat 8 is absent because the skipped tap at 4 s is not recorded. The first step's beats
  // survive the reset between the steps.
  EXPECT_EQ(std::get<std::string>(logic.GetFullDebugOutput()["tapBeatIndexUsedHistory"]), "2, 3, 4, 5, 9, 10, 11, 12");
}

TEST_F(TapAlong, ATapThatFitsNoBeatIsIgnored) {
  // Beat 3 is at 1.5 s, after the song time of 1.1 s. The next call has a beat length of zero. Tap
  // cannot produce either input.
  EXPECT_FALSE(logic.TouchAreaClicked(1, 3, 1.1, 0.5f));
  EXPECT_FALSE(logic.TouchAreaClicked(2, 0, 0, 0));
  EXPECT_TRUE(logic.GetTapOffsetHistory().empty());
}

}  // namespace lumaro
