/*
 * Runs the console inside the whole game and checks that neither disturbs the other: touches, the
 * Back key, input locks, settings and restarts. The tests act through keys, taps and labels as a
 * tester would, then read the game's own objects or the scripted platform services to see the
 * effect. Waits stand between an action and its check, because the game handles input and rebuilds
 * its screens over several frames.
 */
#include "engine/app/ScriptedServices.h"
#include "engine/ui/EventSystem.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/assets/streaming/AppAssetBundleQueueDebugGUI.h"
#include "game/config/DeveloperSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/rhythmgame/input/InputController.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/GameForTests.h"
#include "game/text/SwayTextDebugOutlineComponent.h"
#include "game/ui/input/AnyTouch.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/popups/PopupScreen.h"

namespace lumaro {

namespace {

class ConsoleInGameTest : public GameTest {
 protected:
  // Without --headless, an error opens the console.
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = GameTest::Options();
    std::erase(words, "--headless");
    return words;
  }
  static OVConsole& Console() { return **OVConsole::instance; }
  // Both events are told before the wait, so the game has to notice a key that is already up
  // again.
  void Press(Key key) {
    Keyboard::Tell(key, /*down=*/true);
    Keyboard::Tell(key, /*down=*/false);
    Wait(0.1f);
  }
  // Compares only the end of a text, so a log line is found in spite of what the list puts before
  // its message. Labels of the game itself are ignored, because they have no OVConsoleExternalUI
  // above them.
  void TapLabel(std::string_view text) {
    for (Label* label : FindComponents<Label>())
      if (label->Text().ends_with(text) && label->GetComponentInParent<OVConsoleExternalUI>())
        return Tap(*label->Owner()->Parent(), 0.1f);
    ADD_FAILURE() << "The console shows no " << text;
  }
  static bool Lists(std::string_view text) { return Read("Log/List").find(text) != std::string::npos; }
  void AwaitNewSession(Ref<SessionContext> old) {
    // The reference turns empty when the old session is gone. Without that condition, the old
    // session's home screen could end the wait too early.
    ASSERT_TRUE(Until([&] { return !old && Shown<PlaySongScreen>(); }));
    Wait(2);
  }
};

// Keeps what a report would share, so that the test can read the text and the list of files.
struct ReadShareSheet final : ShareSheet {
  std::string text;
  std::vector<std::string> files;
  std::vector<std::string> Share(const std::string&, const std::string& body,
                                 const std::vector<std::string>& attached) override {
    text = body;
    files = attached;
    return {};
  }
};

class ConsoleOfAPlayerTest : public GameTest {
  bool IsDeveloper() const override { return false; }
};

}  // namespace

TEST_F(ConsoleOfAPlayerTest, DoesNotExist) {
  EXPECT_FALSE(OVConsole::Exists());
  EXPECT_FALSE(OVConsole::ActivateMenu("QA/Touches"));
}

TEST_F(ConsoleInGameTest, OverTheMenusAndOverASongItKeepsTouchesAndTheBackKey) {
  Press(Key::BackQuote);
  ASSERT_TRUE(Console().Visible());
  Picture("console over home");
  // The console lies over this button, so the touch must not start a song. PlaySongScreen is still
  // expected below.
  Swipe(*FindAll("Page/Play").at(0), {});
  // Back belongs to the console while it is open. The game must not answer it with a popup.
  PressBack();
  Picture("console inspector");
  Press(Key::BackQuote);
  EXPECT_TRUE(Shown<PlaySongScreen>());
  EXPECT_FALSE(Shown<PopupScreen>());

  Tap("Page/Play");
  // The song's scene has to be current before its GameController can be asked for its state.
  ASSERT_TRUE(Until([] { return DiSceneContext::Exists() && (*DiSceneContext::Current)->Name() == "RhythmGame"; }));
  ASSERT_TRUE(Until([this] { return Ask<GameController>().CurrentState() == GameController::StateType::Playing; }));
  Console().Defocus();
  Console().OnMenuSelection(static_cast<int>(ConsoleMenu::Menu));
  // The first round opens the console over the song and the second closes it. The same touch must
  // count as started on the UI in the first round only, and as a touch for the game in the second
  // only.
  for (bool open : {true, false}) {
    Press(Key::BackQuote);
    Picture(open ? "console over a song" : "song");
    const Vec2 lane{static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) / 5};
    Finger::Touch(TouchPhase::Began, lane);
    Wait(0.05f);
    EXPECT_EQ(Ask<InputController>().GetTouchInput(0).StartedOnUI, open);
    EXPECT_EQ(AnyTouch::IsDown(), !open) << "it would skip an animation";
    Finger::Touch(TouchPhase::Ended, lane);
  }
}

TEST_F(ConsoleInGameTest, TheGamesOwnEntriesReachTheirTools) {
  PlatformServices& platform = PlatformServices::Current();
  platform.urlOpener = std::make_unique<ScriptedUrlOpener>();
  Logger::WarnCh("comms", "retry");
  PressEntry("Email", 0);
  const std::string link = As<ScriptedUrlOpener>(platform.urlOpener.get())->opened.at(0);
  // ConsoleStartup registers the mail plugin without an address, so nothing stands between
  // "mailto:" and the question mark.
  EXPECT_TRUE(link.starts_with("mailto:?subject=Console%20Log&body=Device%20Type"));
  EXPECT_TRUE(link.ends_with("%20-%20comms%20Warn%20retry%0a"));

  platform.shareSheet = std::make_unique<ReadShareSheet>();
  const auto& report = *As<ReadShareSheet>(platform.shareSheet.get());
  // The report has to split this into version "12", test "colours" and variant "red".
  Ask<config::GameConfig>().version = "12+colours=red";
  Press(Key::BackQuote);
  PressEntry("Bug report");
  EXPECT_FALSE(report.files.empty());
  EXPECT_NE(report.text.find("\nCMS Version: 12\nAB Test: colours\nVariant: red\n"), std::string::npos) << report.text;
  // The report hides the console for its screenshot and shows it again afterwards.
  EXPECT_TRUE(Console().Visible()) << "its log names the files";

  PressEntry("dev/Stack traces", 0);
  Logger::Info("Who called?");
  EXPECT_FALSE(Logger::Ring()->GetLatestLines(1).at(0).stackTrace.IsEmpty());

  // The entry is chosen twice, but the second choice must find the first view and create no other.
  PressEntry("Download queue", 0);
  PressEntry("Download queue", 0.1f);
  EXPECT_EQ(FindComponents<AppAssetBundleQueueDebugGUI>().size(), 1u);
  EXPECT_FALSE(Gui::Covers(Finger::MiddleOf(*FindAll("Page/Play").at(0)))) << "the game can be played meanwhile";

  // F1 is bound to the key map, which opens the console and draws in place of its usual body.
  Press(Key::F1);
  EXPECT_TRUE(Console().Visible() && Console().DrawGUIBodyHandler());
}

TEST_F(ConsoleInGameTest, TheCanvasViewFiltersSearchesInspectsAndSwitchesSettings) {
  PressEntry("dev/Canvas view", 0);
  Logger::InfoCh("Moths", "a quiet line");
  Logger::WarnCh("Moths", "a <b>loud</b> line");
  Press(Key::BackQuote);
  EXPECT_TRUE(Lists("a quiet line"));
  Swipe(*FindAll("Log/List").at(0), {0, -300});
  TapLabel("CHANNELS");
  Picture("canvas channels");
  TapLabel("Scroll to bottom");
  TapLabel("LEVELS");
  // Warn hides the Info line. Debug lets it through again, so that afterwards the search alone
  // does the filtering.
  TapLabel("Warn");
  Wait(1);
  EXPECT_FALSE(Lists("a quiet line"));
  TapLabel("Debug");

  TapLabel("SEARCH");
  // The capitals show that the search ignores case, since the line contains "loud".
  Keyboard::TellWritten("LOUD");
  Wait(0.1f);
  Press(Key::Enter);
  Wait(1);
  Picture("canvas search");
  EXPECT_TRUE(Read("Log/List").ends_with("-a <b>loud</b> line"));
  EXPECT_FALSE(Lists("|"));
  TapLabel("a <b>loud</b> line");
  Picture("canvas inspector");
  PlatformServices::Current().clipboard = std::make_unique<ScriptedClipboard>();
  TapLabel("Copy");
  // The markup is copied as it was logged. Stack traces are off in this test, so the copy says so
  // in place of a trace.
  EXPECT_EQ(Application::CopyBuffer(), "a <b>loud</b> line\nStack trace disabled");
  TapLabel("Back");

  // The labels lead from folder to folder. The soft fail entry shows its current value,
  // NoOverride, and the tap moves it on to ForceOn.
  for (const char* label : {"MENU", "Settings/", "Song/", "All flawless", "Soft fail > NoOverride"}) TapLabel(label);
  Picture("canvas menu");
  EXPECT_TRUE(Ask<DeveloperSettings>().DebugSettings_RhythmGameAllFlawless.Value());
  EXPECT_EQ(Ask<DeveloperSettings>().DebugSettings_SoftFailOverride.Value(), SoftFailOverride::ForceOn);
  // Two steps up lead from "Settings/Song/" to the top level. The toggle then removes the very
  // view that is being tapped.
  for (const char* label : {"<<", "<<", "dev/", "Canvas view"}) TapLabel(label);
  EXPECT_FALSE(Console().HasExternalUI());
}

TEST_F(ConsoleInGameTest, TextsGetTheOutlineThatTheirSettingAsksFor) {
  using enum DeveloperSettings::LocShowBoxSetting;
  const auto outlinedAre = [this](auto mode) {
    Ask<DeveloperSettings>().DebugSettings_LocShowTextBoxes.SetValue(mode);
    Wait(2);
    // Counts active lines and not components, because a text can keep its component while the
    // outline is switched off.
    return std::ranges::count_if(FindComponents<SwayTextDebugOutlineComponent>(), [](const auto* outline) {
      return FindInChildren(*outline->Owner(), "Line")->ActiveSelf();
    });
  };
  EXPECT_GT(outlinedAre(ShowAll), 10);
  Picture("outlined texts");
  EXPECT_LT(outlinedAre(ShowOverflowing), 10);
  EXPECT_EQ(outlinedAre(DontShow), 0);
}

TEST_F(ConsoleInGameTest, AnErrorOpensItUnderALockAndItOutlivesARestart) {
  // This reference is used again after both restarts, so the EventSystem must be one that outlives
  // a session.
  const EventSystem& input = *EventSystem::Current();
  PressEntry("dev/Canvas view", 0);
  InteractionLock lock(Ask<EventBus>(), "Test");
  Logger::Error(1, "The first error");
  Wait(0.1f);
  // The lock is still held, but the visible console keeps input on. Hiding the console lets the
  // lock take effect again.
  EXPECT_TRUE(input.Enabled());
  TapLabel("HIDE");
  EXPECT_FALSE(input.Enabled());
  lock.End();

  Press(Key::BackQuote);
  for (const char* label : {"MENU", "Saves/", "Save a copy"}) TapLabel(label);
  // Opened before the restart to show that the view ends with its session. The entry hides the
  // console, so the next key press reopens it.
  PressEntry("Download queue", 0);
  Press(Key::BackQuote);
  const Ref<SessionContext> first = *SessionContext::Current;
  Ask<Signal<RestartEvent>>().Dispatch({});
  AwaitNewSession(first);
  EXPECT_TRUE(FindComponents<AppAssetBundleQueueDebugGUI>().empty());
  // Here the lock begins while the console is already visible, so the change of the lock alone
  // must leave input enabled.
  lock = InteractionLock(Ask<EventBus>(), "Begun while it is open");
  EXPECT_TRUE(input.Enabled());
  lock.End();

  const Ref<SessionContext> second = *SessionContext::Current;
  for (const char* label : {"Saves/", "Load the copy"}) TapLabel(label);  // the entry of the new session
  AwaitNewSession(second);
  EXPECT_FALSE(Console().Visible());
  EXPECT_TRUE(input.Enabled());
}

}  // namespace lumaro
