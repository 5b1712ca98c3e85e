#include <gtest/gtest.h>

#include "core/prefs/PrefsStorage.h"
#include "data/ConfigHandle.h"
#include "engine/assets/ObjectTemplate.h"
#include "game/app/device/DeviceProfile.h"
#include "game/frontend/results/ResultsFeature.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericControls.h"
#include "game/rhythmgame/calibration/ManualCalibrationTestingStep.h"

namespace lumaro {

// Steps of 20 ms below zero and of 10 ms above it.
TEST(Calibration, StepsRestAtZeroAndEndAtTheLimits) {
  ResultsFeature::RegisterTypes();
  DrovikRoot root;
  auto game = New<config::GameConfig>(root);
  game->Calibration = New<config::CalibrationModeTemplate>(root);
  game->Calibration->ManualCalibrationCommonSettings = New<config::ManualCalibrationCommonSettings>(root);
  auto setup = game->Calibration->ManualCalibrationCommonSettings->TestingStepSetup =
      New<config::ManualCalibrationTestingStepSetup>(root);
  setup->NumericMinimumValueMS = -100;
  setup->NumericMaximumValueMS = 30;
  setup->NumericButtonAdjustmentAmountMS = 20;
  setup->NumericButtonPositiveAdjustmentAmountMS = 10;
  auto handle = New<ConfigHandle<config::GameConfig>>(root, root);
  handle->Set(*game);
  auto settings = New<DeviceSettings>(New<MemoryPrefsStorage>());
  settings->SpeakerAudioCalibrationChangedByUser.SetValue(true);
  DiContainer services;
  services.Bind<config::GameConfig>().FromInstance(game);
  services.Bind<ConfigHandle<config::GameConfig>>().FromInstance(handle);
  services.Bind<DeviceSettings>().FromInstance(settings);
  services.Bind<DeviceProfile>();
  services.Initialize();
  auto* controls = ObjectTemplate::Sample<ManualCalibrationNumericControls>({.without = {"lumaro::SwayText"}});
  services.Inject(*controls);

  const struct {
    float stored;
    const char* presses;
    int value;
  } cases[] = {{0, "", 0},       {-0.053f, "", -60}, {0.014f, "", 10}, {0.02f, "-", 0},     {0.02f, "--", -20},
               {-0.02f, "+", 0}, {-0.02f, "++", 10}, {0, "+++++", 30}, {0, "------", -100}, {-2, "", -100}};
  for (auto& c : cases) {
    settings->SpeakerAudioCalibrationSeconds.SetValue(c.stored);
    controls->Init();
    for (const char* press = c.presses; *press; ++press) controls->AdjustCurrentCalibration(*press == '+' ? 1 : -1);
    EXPECT_EQ(controls->GetCurrentCalibrationValueMS(), c.value) << c.stored << " " << c.presses;
  }
}

// Who hears the music 100 ms late sees the light on the line when he hears the beat.
TEST(Calibration, TheLightCrossesTheLineWithTheBeatThatIsHeard) {
  for (double zeroShare : {0.0, 0.25, 0.9})
    EXPECT_NEAR(ManualCalibrationTestingStep::GetPercentageInTrack(0.1, 0.5, zeroShare),
                ManualCalibrationTestingStep::GetPerfectBarPercentage(-0.1, 0.5, zeroShare), 1e-9);
}

}  // namespace lumaro
