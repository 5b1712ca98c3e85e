/*
 * Checks the numbers behind the calibration dialog without running the game. The first test builds
 * a small configuration and container by hand and presses the buttons of the numeric controls
 * through AdjustCurrentCalibration(). The second starts the device services several times on the
 * same stored preferences, to see which delays they derive from them.
 */
#include <gtest/gtest.h>

#include "core/storage/PrefsStorage.h"
#include "data/ConfigHandle.h"
#include "engine/assets/ObjectTemplate.h"
#include "game/app/device/DeviceProfile.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/calibration/CalibrationFeature.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericControls.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

// One step is 20 ms below zero and 10 ms above zero.
TEST(Calibration, StepsRestAtZeroAndEndAtTheLimits) {
  // The widgets and component types must be known before ObjectTemplate::Sample() creates the
  // controls.
  UseWidgets();
  CalibrationFeature::RegisterTypes();
  DrovikRoot root;
  auto game = New<config::GameConfig>(root);
  game->Calibration = New<config::CalibrationModeTemplate>(root);
  game->Calibration->ManualCalibrationCommonSettings = New<config::ManualCalibrationCommonSettings>(root);
  // setup points to the object that the configuration holds, so the limits set through it apply to
  // the controls.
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
  services.Bind<DeviceSettings>().FromInstance(settings).And<DeveloperSettings>();
  services.Bind<DeviceProfile>();
  services.Bind<Signal<ShowPopupWithButtonsEvent>>();
  services.Initialize();
  auto* controls = ObjectTemplate::Sample<ManualCalibrationNumericControls>(
      {.without = {"lumaro::SwayText", "lumaro::ManualCalibrationTestingStep"}});
  services.Inject(*controls);

  // Stored seconds are rounded to a step: -53 ms becomes -60 and 14 ms becomes 10. Zero is not
  // skipped: from -20, one press up gives 0 and the next gives 10. Values beyond a limit end at
  // it, so -2 s becomes -100.
  const struct {
    float stored;
    const char* presses;
    int value;
  } cases[] = {{0, "", 0},       {-0.053f, "", -60}, {0.014f, "", 10}, {0.02f, "-", 0},     {0.02f, "--", -20},
               {-0.02f, "+", 0}, {-0.02f, "++", 10}, {0, "+++++", 30}, {0, "------", -100}, {-2, "", -100}};
  for (auto& c : cases) {
    settings->SpeakerAudioCalibrationSeconds.SetValue(c.stored);
    // The controls are shared by all cases. Init() reads the stored delay again and restarts the
    // count of presses.
    controls->Init();
    for (const char* press = c.presses; *press; ++press) controls->AdjustCurrentCalibration(*press == '+' ? 1 : -1);
    EXPECT_EQ(controls->GetCurrentCalibrationValueMS(), c.value) << c.stored << " " << c.presses;
    // Presses at the limit count too: "+++++" reaches 30 after three presses but counts five.
    EXPECT_EQ(controls->GetTotalNumPressesUp(), std::ranges::count(std::string_view(c.presses), '+'));
  }
}

TEST(Calibration, TheDelayOfAnEarlierVersionHoldsForBluetoothToo) {
  DrovikRoot root;
  const auto handle = New<ConfigHandle<config::GameConfig>>(root, root);
  handle->Set(*New<config::GameConfig>(root));
  const auto prefs = New<MemoryPrefsStorage>();
  // Each call acts as a new start of the game: the services are created anew, and only prefs is
  // kept.
  const auto delaysAfterStart = [&] {
    DiContainer services;
    services.Bind<ConfigHandle<config::GameConfig>>().FromInstance(handle);
    services.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(prefs));
    services.Bind<DeviceProfile>();
    services.Initialize();
    const auto& device = *services.Resolve<DeviceProfile>();
    return Concat(device.SpeakerAudioCalibration(), " ", device.BluetoothAudioCalibration());
  };
  const auto setSpeakersDelay = [&] {
    prefs->SetFloat("SpeakerAudioCalibrationSeconds", -0.25f);
    prefs->SetInt("SpeakerAudioCalibrationChangedByUser", 1);
  };
  setSpeakersDelay();
  EXPECT_EQ(delaysAfterStart(), "-0.25 -0.25");

  prefs->Storage.clear();
  // This start with empty preferences must come before the delay is set. It leaves a trace in
  // them, so the same two entries no longer carry over to Bluetooth.
  EXPECT_EQ(delaysAfterStart(), "0 0");
  setSpeakersDelay();
  EXPECT_EQ(delaysAfterStart(), "-0.25 0") << "a new player has had two from the beginning";
}

}  // namespace lumaro
