/*
 * Tests the way of a touch from TouchSource through the native implementation and InputController
 * to the listeners. The fixture builds a small container, injects touch records and runs one
 * update at a time, while a Diary writes down the events it hears as text to compare. Further
 * tests use TouchSource, the factory and the logger directly, without the fixture.
 */
#include "game/rhythmgame/input/InputController.h"

#include <gtest/gtest.h>

#include "engine/app/EngineClock.h"
#include "engine/input/Fingers.h"
#include "engine/input/TouchSource.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Touchable.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/app/device/DeviceProfile.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/input/GameInputLogger.h"
#include "game/rhythmgame/input/InputControllerFactory.h"
#include "game/rhythmgame/input/InputControllerImplementation_NativeTouch.h"
#include "model/config/features.h"
#include "model/config/flags.h"
#include "model/config/game.h"

namespace lumaro {

namespace {

// Writes each event as a short word with finger and position, such as "start3(540,1200) ", so that
// a single string shows the content and the order of the events.
class Diary final : public Object, public InputListener {
 public:
  std::string story;
  void OnTouchStart(TouchInput& touch) override { Write("start", touch); }
  void OnDragStart(TouchInput& touch) override { Write("drag", touch); }
  void OnDragUpdate(TouchInput& touch) override { Write("move", touch); }
  void OnDragEnd(TouchInput& touch) override { Write("stop", touch); }
  void OnTouchEnd(TouchInput& touch) override { Write("end", touch); }

 private:
  void Write(const char* what, const TouchInput& touch) {
    // Notes an inactive touch but not an active one. The expected "end3(500,1100) " therefore also
    // proves that the touch is still active while OnTouchEnd runs.
    story += Concat(what, touch.FingerId, "(", touch.LastPosition.x, ",", touch.LastPosition.y,
                    touch.StartedOnUI ? " on UI" : "", touch.Active ? ") " : " inactive) ");
  }
};

class InputControllerTest : public testing::Test {
 protected:
  // The engine's screen is half the physical resolution in both directions. A record at (x, y)
  // should thus arrive at (x / 2, (2400 - y) / 2). The bindings must be complete before
  // Initialize, and the controller is resolved last because it depends on them.
  void SetUp() override {
    Screen::Tell({540, 1200, {}});
    TouchSource::SetRealScreenResolution(1080, 2400);
    handle->Set(*config);
    updater = SceneObject::Create("app")->AddComponent<DiEngineBehaviour>();
    container.Bind<IDiUpdater>().FromInstance(updater);
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.Bind<DeviceSettings>()
        .FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>()))
        .And<DeveloperSettings>();
    container.Bind<ConfigHandle<config::GameConfig>>().FromInstance(handle);
    container.Bind<DeviceProfile>();
    container.Bind<AppContextFeatureFlags>();
    events = SceneObject::Create("events")->AddComponent<EventSystem>();
    container.Bind<EventSystem>().FromInstance(events);
    container.Bind<iInputControllerImplementation>().From<InputControllerImplementation_NativeTouch>();
    container.Bind<InputController>();
    container.Initialize();
    input = container.Resolve<InputController>();
  }
  // Takes physical pixels from the top left, unlike the positions in the diary, which are engine
  // pixels from the bottom left. The timestamp keeps its default.
  static void Touch(int finger, TouchPhase phase, float x, float y) {
    TouchRecord record;
    record.x = x;
    record.y = y;
    record.phase = phase;
    record.pointerId = finger;
    TouchSource::Inject(record);
  }
  // One update handles all touches injected since the last one and tells every listener, not just
  // the given diary. Taking the text out leaves the diary empty, so the next call returns new
  // events only.
  std::string StoryOf(Diary& diary) {
    updater->OnUpdate();
    return std::exchange(diary.story, "");
  }

  DrovikRoot root, bakedRoot;
  Ref<ConfigHandle<config::GameConfig>> handle = New<ConfigHandle<config::GameConfig>>(root, bakedRoot);
  Ptr<config::GameConfig> config = New<config::GameConfig>();
  DiContainer container;
  DiEngineBehaviour* updater = nullptr;
  EventSystem* events = nullptr;
  InputController* input = nullptr;
};

}  // namespace

TEST_F(InputControllerTest, EachListenerHearsWhatEveryFingerDoes) {
  auto first = New<Diary>(), second = New<Diary>();
  // Injected before there is a listener. The story expected below begins with a later touch, so
  // this one must not be delivered late.
  Touch(3, TouchPhase::Began, 0, 0);
  EXPECT_EQ(StoryOf(*first), "") << "nobody listens";

  input->AddInputListener(first.get());
  input->AddInputListener(second.get());
  input->AddInputListener(second.get());
  Touch(3, TouchPhase::Began, 1080, 0);
  Touch(12, TouchPhase::Began, 540, 1200);
  Touch(3, TouchPhase::Moved, 1080, 100);
  // A number that stands for no phase; the expected story has no entry for it.
  Touch(3, static_cast<TouchPhase>(7), 0, 0);
  // A canceled touch must give the same "stop" and "end" as a lifted finger.
  Touch(3, TouchPhase::Canceled, 1000, 200);
  // The start at (1080, 0) becomes (540, 1200), the movement to (1080, 100) becomes (540, 1150)
  // and the end at (1000, 200) becomes (500, 1100). Each start is followed at once by a drag at
  // the same place, before the finger has moved.
  EXPECT_EQ(
      StoryOf(*first),
      "start3(540,1200) drag3(540,1200) start12(270,600) drag12(270,600) move3(540,1150) stop3(500,1100) end3(500,1100) ");
  EXPECT_EQ(second->story.find("start3"), second->story.rfind("start3")) << "added twice, told once";
  EXPECT_FALSE(input->GetTouchInput(3).Active);
  EXPECT_TRUE(input->GetTouchInput(12).Active);

  input->RemoveInputListener(first.get());
  // One listener is left, so the source must keep running; it stops when the last one goes.
  EXPECT_TRUE(TouchSource::IsStarted());
  input->RemoveInputListener(second.get());
  EXPECT_FALSE(TouchSource::IsStarted());
  EXPECT_TRUE(input->GetTouchInput(12).Active) << "nobody has told its end";
}

TEST_F(InputControllerTest, DevelopersCanLogWhatTheDeviceSends) {
  auto log = New<GameInputLogger>();
  // The logger is made with New and not by the container, so its dependencies are injected here.
  container.Inject(*log);
  container.Resolve<iInputControllerImplementation>()->SetLogger(log.get());
  auto diary = New<Diary>();
  input->AddInputListener(diary.get());
  // Sends the same three records each time, first with the logging switch off and then with it on.
  auto touch = [&] {
    Touch(2, TouchPhase::Began, 0, 0);
    Touch(2, TouchPhase::Moved, 2, 2);
    Touch(2, TouchPhase::Ended, 2, 2);
    StoryOf(*diary);
  };
  touch();
  EXPECT_EQ(log->CreateLogCSV(), "NO LOGS");
  container.Resolve<DeviceSettings>()->DebugSettings_VerboseInputLogging.SetValue(true);
  touch();
  const std::string text = log->CreateLogCSV();
  EXPECT_NE(text.find("IMP TouchStarted finger:2 phase:Began pos(0 1200) startedOverUI:false"), text.npos) << text;
  // The three records of the first round are counted although they weren't logged, so the second
  // Began is number 4.
  EXPECT_NE(text.find("IMP TouchReceived ID:4 phase:Began finger:2"), text.npos) << text;
  EXPECT_NE(text.find("IMP TouchEnded finger:2"), text.npos) << text;
  EXPECT_EQ(text.find("IMP TouchMoved"), text.npos) << "movements have a switch of their own";
}

// StartedOnUI depends on the start position, even if the finger has moved since then.
TEST_F(InputControllerTest, ATouchKnowsThatItBeganOnTheUI) {
  auto* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>();
  SceneObject* button = SceneObject::Create("button", canvas->Placement());
  button->AddComponent<Touchable>();
  button->GetComponent<RectTransform>()->SetPosition({50, 50, 0});
  auto diary = New<Diary>();
  input->AddInputListener(diary.get());
  // Arrives at (50, 50), where the button is. The end at (600, 100) becomes (300, 1150), away from
  // it. Both wait for the same update, so the start has to be judged by its own position.
  Touch(0, TouchPhase::Began, 100, 2300);
  Touch(0, TouchPhase::Ended, 600, 100);
  Touch(1, TouchPhase::Began, 600, 100);
  // The first 22 characters reach just into the following "drag0", which is enough to see the
  // start and its mark.
  EXPECT_EQ(StoryOf(*diary).substr(0, 22), "start0(50,50 on UI) dr");
  EXPECT_FALSE(input->GetTouchInput(1).StartedOnUI);
}

TEST_F(InputControllerTest, TheAgeOfATouchIsKnownWhenItMatters) {
  auto group = New<config::FeatureFlagGroup>();
  group->id = "on";
  // The filter has no conditions, so the test counts on it to match this device and enable the
  // flag.
  group->matches.Add(New<config::DeviceFilter>());
  config->FeatureFlagGroups.Add(group);
  config->FeatureFlags = New<config::FeatureFlagsConfig>();
  config->FeatureFlags->ApplyTouchTimestampOffsets_id = "on";
  auto diary = New<Diary>();
  input->AddInputListener(diary.get());
  EngineClock::Current().Advance(2);
  TouchRecord record;
  // Touch times are in milliseconds: the 2 seconds on the clock are 2000 here and become 2 again
  // in Tick.
  record.timestamp = TouchSource::CurrentTouchTime();
  TouchSource::Inject(record);
  // Time passes between the touch and the update that handles it; this gap is the expected age.
  EngineClock::Current().Advance(0.03f);
  StoryOf(*diary);
  EXPECT_DOUBLE_EQ(input->GetTouchInput(0).LastSystemTime, 2);
  // The tolerance is needed because 0.03f isn't exactly the double 0.03.
  EXPECT_NEAR(input->GetTouchInput(0).LastSystemTimeDelta, 0.03, 1e-6);
}

// Sends 53 records into a buffer for 4: two starts, two ends and 49 movements. The starts and ends
// fill it exactly, so every movement has to give way, even the latest, while the order of the rest
// is kept.
TEST(TouchSourceTest, AFullBufferLosesMovementsOnly) {
  TouchSource::Start({.bufferSize = 4});
  auto touch = [](int finger, TouchPhase phase, float x) {
    TouchRecord record;
    record.pointerId = finger;
    record.phase = phase;
    record.x = x;
    TouchSource::Inject(record);
  };
  touch(0, TouchPhase::Began, 0);
  for (int i = 1; i < 50; ++i) touch(0, TouchPhase::Moved, static_cast<float>(i));
  touch(1, TouchPhase::Began, 0);
  touch(0, TouchPhase::Ended, 50);
  touch(1, TouchPhase::Ended, 0);
  std::string phases;
  for (TouchRecord record; TouchSource::ReadAndAdvance(record);)
    phases += Concat(record.pointerId, EnumName(record.phase), " ");
  EXPECT_EQ(phases, "0Began 1Began 0Ended 1Ended ");
}

TEST(TouchSourceTest, TheUiSeesTheSameTouches) {
  Screen::Tell({540, 1200, {}});
  TouchSource::SetRealScreenResolution(1080, 2400);
  TouchRecord record;
  record.x = 200;
  record.y = 400;
  record.pointerId = 2;
  TouchSource::Inject(record);
  TouchSource::TellFingers();
  ASSERT_TRUE(Fingers::Find(2));
  // Fingers use the same conversion as Tick: 200 / 1080 * 540 is 100, and (2400 - 400) / 2400 *
  // 1200 is 1000.
  EXPECT_EQ(*Fingers::Find(2), Vec2(100, 1000));
}

TEST(InputControllerFactoryTest, OnlyAnExactNameChangesTheWay) {
  using Type = InputControllerImplementationType;
  // "engine" differs from a valid name only in case and "Mouse" is no name at all; both must fall
  // back to the default.
  const struct {
    const char* name;
    Type type;
  } cases[] = {
      {"", Type::NativeTouch},
      {"Engine", Type::Engine},
      {"engine", Type::NativeTouch},
      {"NativeIOS", Type::NativeIOS},
      {"Mouse", Type::NativeTouch}};
  for (const auto& [name, type] : cases)
    EXPECT_EQ(InputControllerFactory::GetInputImplementationOverride(name), type) << name;
}

TEST(GameInputLoggerTest, EachLaneHasItsColumn) {
  Screen::Tell({1000, 2000, {}});
  GameInputLogger logger;
  EXPECT_EQ(logger.CreateLogCSV(), "NO LOGS");
  for (const char* line : {"tap", "tap [2]", "tap [7]", "[1]"}) logger.AddLine(CharArray(line));
  // A number in brackets after the text selects the column and is cut off: "tap [2]" goes to the
  // third. Lane 7 has no column, so its row stays empty, and "[1]" without text before it is kept
  // as plain text in the first column. One more empty row ends the table.
  EXPECT_EQ(logger.CreateLogCSV(), "tap,,,\n,,tap,\n,,,\n[1],,,\n,,,");
  // On this screen, 1000 pixels wide, the second lane starts exactly at 360.
  EXPECT_EQ(GameInputLogger::GetLaneForTouchX(359), 0);
  EXPECT_EQ(GameInputLogger::GetLaneForTouchX(360), 1);
  EXPECT_EQ(GameInputLogger::GetLaneForTouchX(641), 2);
}

}  // namespace lumaro
