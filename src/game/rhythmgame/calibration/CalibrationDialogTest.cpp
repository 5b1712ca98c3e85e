/*
 * Drives the calibration dialog as a player would, by tapping widgets found by their paths, and
 * checks the delay that the device profile then holds. The audio output is scripted, and the tests
 * change it through Output() while the dialog is open or closed. The number on screen has the
 * opposite sign to the stored seconds: 10 ms on screen is stored as -0.01. The last test also
 * passes simulated taps through ManualCalibrationLogic to the debug panel and reads its texts
 * back.
 */
#include "engine/app/ScriptedServices.h"
#include "game/app/device/DeviceProfile.h"
#include "game/othergames/ManualCalibrationLogic.h"
#include "game/rhythmgame/calibration/ManualCalibrationDebugElements.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/rhythmgame/calibration/ManualCalibrationTestingStep.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/robot/GameForTests.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

class CalibrationDialogTest : public GameTest {
 protected:
  // ASSERT_TRUE returns from the function that contains it, so this helper must return void.
  void Open() {
    Ask<ScreenManager>().RequestScreen<ManualCalibrationNumericScreen>([](ManualCalibrationNumericScreen* screen) {
      screen->Enter();
    });
    ASSERT_TRUE(Until([this] { return Shown<ManualCalibrationNumericScreen>() != nullptr; }));
    Wait(0.5f);
  }
  // Returns a reference into the scripted service. Assigning to it switches to another output, and
  // reset() makes the output unknown.
  static std::optional<AudioOutput::Info>& Output() {
    return As<ScriptedAudioOutput>(PlatformServices::Current().audioOutput.get())->info;
  }
  // at() throws if no object matches, so a wrong path fails the test here.
  static float HeightOf(std::string_view pathEnd) { return Finger::MiddleOf(*FindAll(pathEnd).at(0)).y; }
  float Stored() { return Ask<DeviceProfile>().AudioCalibration(); }
};

// The parts build on each other: the speaker is calibrated first, and the later parts check that
// its value, chosen, has not changed.
TEST_F(CalibrationDialogTest, TheValueIsStoredForTheOutputThatIsHeard) {
  const AudioOutput::Info speaker = Output().value(), earbuds{{8}, {"Earbuds"}, 1};
  Open();
  Picture("introduction");
  EXPECT_FALSE(Ask<BeatmapPlayer>().Playing);
  Tap("Introduction/Start");
  ASSERT_TRUE(Until([this] { return Ask<BeatmapPlayer>().BeatIndex > 1; }));
  const float lineAtZero = HeightOf("Preview/Line");
  const Vec2 later = Finger::MiddleOf(*FindAll("Value/Later").at(0));
  Finger::Touch(TouchPhase::Began, later);
  Wait(1.5f);
  Finger::Touch(TouchPhase::Ended, later);
  EXPECT_FALSE(FindComponents<ManualCalibrationTestingStep>().at(0)->IsComplete());
  Tap("Preview/TapArea", 0.2f);
  EXPECT_TRUE(FindComponents<ManualCalibrationTestingStep>().at(0)->IsComplete()) << "the content asks for one tap";
  Picture("calibration");
  EXPECT_EQ(FindAll("Preview/Echo").size(), 1u);
  EXPECT_LT(HeightOf("Preview/Line"), lineAtZero) << "the down arrow moves the line down";
  Tap("Page/Done");
  const float chosen = Stored();
  // One step is 0.01 s, so a press without repeats would give -0.01. The accepted range, -0.121 to
  // -0.079, takes about 8 to 12 steps during the 1.5 s.
  EXPECT_NEAR(chosen, -0.1f, 0.021f) << "the held button has repeated";
  EXPECT_FALSE(Ask<BeatmapPlayer>().Playing);

  // The next time, the song starts at once. The light must be on the line when the delayed beat is heard.
  Open();
  ASSERT_TRUE(Until([this] { return Ask<BeatmapPlayer>().Playing; }));
  const auto* preview = FindComponents<ManualCalibrationTestingStep>().at(0);
  EXPECT_FALSE(preview->IsComplete()) << "taps are counted anew";
  // The stored value is negative when the sound is late, so -chosen is a time of about 0.1 s after
  // the beat. The light's position at that time must match the line to within 1 unit.
  const double heardBeat = preview->GetPercentageInTrack(-chosen, /*addPercentageForPerfectBar=*/true);
  Wait(0.1f);
  EXPECT_NEAR(preview->PercentageToRectPosition(heardBeat),
              FindAll("Preview/Line").at(0)->GetComponent<RectTransform>()->AnchoredPosition().y, 1);
  Output().reset();
  // Gives the dialog time to notice the change before the button is tapped.
  Wait(1.1f);
  Tap("Value/Earlier");
  PressBack();
  EXPECT_FALSE(Shown<ManualCalibrationNumericScreen>());
  EXPECT_FALSE(Ask<BeatmapPlayer>().Playing);
  EXPECT_EQ(Stored(), chosen) << "nothing is stored for an unknown output";

  // The earbuds have no value of their own yet, so one step starts from the default of the device.
  // Leaving with Top/Back stores the change, as Page/Done does.
  Output() = earbuds;
  Open();
  Tap("Value/Earlier");
  Tap("Top/Back");
  EXPECT_FLOAT_EQ(Ask<DeviceProfile>().BluetoothAudioCalibration(),
                  Ask<DeviceProfile>().GetDefaultBluetoothCalibrationForDevice() + 0.01f);
  EXPECT_EQ(Ask<DeviceProfile>().SpeakerAudioCalibration(), chosen);
  // Without these records in the content, the buttons of the dialog do nothing. The dialog stays open until the game
  // ends.
  Ask<config::GameConfig>().Calibration = nullptr;
  Open();
  const std::string shown = Read("Value/Number");
  Tap("Value/Later");
  EXPECT_EQ(Read("Value/Number"), shown);
}

// The output changes while the dialog is open. The 10 ms of the speaker must be kept, although
// Done is tapped only after the earbuds have taken over.
TEST_F(CalibrationDialogTest, HeadphonesThatAreSwitchedOnShowAndKeepTheirOwnValue) {
  const auto delays = [this] {
    const auto& device = Ask<DeviceProfile>();
    return Concat(device.SpeakerAudioCalibration(), " ", device.BluetoothAudioCalibration());
  };
  Open();
  Tap("Introduction/Start");
  ASSERT_TRUE(Until([this] { return Ask<BeatmapPlayer>().Playing; }));
  Tap("Value/Later");
  EXPECT_EQ(Read("Value/Number"), "10 ms");
  Output() = AudioOutput::Info{{8}, {"Earbuds"}, 1};
  Wait(1.1f);
  // The earbuds start at 0 and not at the 10 ms just set for the speaker. Two steps then make 20
  // ms, stored as -0.02.
  EXPECT_EQ(Read("Value/Number"), "0 ms");
  Picture("earbuds");
  Tap("Value/Later");
  Tap("Value/Later");
  Tap("Page/Done");
  EXPECT_EQ(delays(), "-0.01 -0.02");
}

TEST_F(CalibrationDialogTest, TheDebugPanelShowsTheTapsOfADriver) {
  Open();
  Tap("Introduction/Start");
  Tap("Debug/Toggle");
  auto* panel = FindComponents<ManualCalibrationDebugElements>().at(0);
  const auto step = New<config::ManualCalibrationStep>(Ask<config::GameConfig>().Root());
  step->ConsiderPercentToUpcomingBeat = true;
  step->StepHistoryTakeLastValues = 3;
  panel->GetSettings()->PercentOfBeatConsideredToNext = 0.5f;
  panel->GetSettings()->ValueToSetCalibrationWith = config::ManualCalibrationValueToUse::Median;
  ManualCalibrationLogic logic;
  logic.SetSettings(panel->GetSettings());
  logic.SetCurrentStep(step);
  // This must come before the taps. It gives the histogram one value for each bar, and
  // AddToHistogram() drops what falls outside them.
  panel->StartCurrentStep(step);

  const BeatmapPlayer& clock = Ask<BeatmapPlayer>();
  for (int taps = 0; taps < 4; ++taps) {
    // The capture keeps the beat from before the wait, so each tap belongs to a new beat.
    ASSERT_TRUE(Until([&, beat = clock.BeatIndex] { return clock.BeatIndex > beat; }));
    // The time is computed from the beat and not read from the clock, so each tap is 0.11 s late
    // at any frame rate. The adjusted offset for it is -0.11.
    const double time = clock.BeatIndex * clock.BeatIndexToSeconds() + 0.11;
    const auto tap =
        logic.TouchAreaClicked(static_cast<float>(time), clock.BeatIndex, time, clock.BeatIndexToSeconds());
    ASSERT_TRUE(tap);
    panel->SetLastTappedSongTime(static_cast<float>(time));
    panel->SetLastTappedOffset(tap->offsetOutput.adjustedOffset);
    panel->SetPreAdjustedTappedOffset(tap->offsetOutput.preAdjustedOffset);
    panel->AddToHistogram(tap->offsetOutput.preAdjustedOffset);
  }
  // A time of 1.01 beats lies behind the last bar, so the panel must ignore it.
  panel->AddToHistogram(clock.BeatIndexToSeconds() * 1.01f);
  const auto all = *logic.AssesLatestCalibration();
  const auto& newest = all.consideredGoodOutput;
  panel->SetStatistics(all.mean, all.median, newest.takeMostRecentValues, newest.mostRecentMin, newest.mostRecentMax,
                       newest.mostRecentRange, newest.mostRecentTotal);
  panel->SetDebugFeedbackText(CharArray("Four taps"));
  panel->SetRecentFeedback(CharArray("All late"));
  // The panel writes the last tap and the mode in OnUpdate(), so a frame must pass before they are
  // read. The feedback and the summary are written at once.
  Wait(0.1f);
  Picture("panel");
  EXPECT_EQ(Read("Panel/FeedbackText"), "Four taps");
  EXPECT_EQ(Read("Panel/OffsetMostRecentFeedbackText"), "All late");
  EXPECT_EQ(Read("Panel/LastTappedOffsetText"), "Last tap offset: -0.11s");
  EXPECT_EQ(Read("Panel/FullSummaryText"), "Going to set offset to median: \n-0.11s");
  EXPECT_TRUE(Read("Panel/OffsetHistoryModeText").starts_with("Offset history mode (most freq): 0."))
      << Read("Panel/OffsetHistoryModeText");

  Tap("Looks/Next");
  Tap("Debug/Toggle");
  Picture("dial");
  EXPECT_EQ(FindAll("Preview/Hand").size(), 1u);
  EXPECT_TRUE(FindAll("Preview/Line").empty());
}

}  // namespace lumaro
