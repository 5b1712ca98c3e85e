#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/app/FrameLoop.h"
#include "engine/app/Screen.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "game/app/GameObjectUtils.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/motion/AnimSequencerWidgets.h"
#include "game/componentlibrary/motion/FlowTransformProxy.h"
#include "game/componentlibrary/motion/FlowTransformTracker.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/MotionFeature.h"
#include "game/ui/motion/widgets/FlowTransition.h"

namespace lumaro {

enum class Weather { Sun, Rain, Snow };
class WeatherState final : public TypedFlowMultiToggle<Weather> {
 public:
  using Authored = Fields<TypedFlowMultiToggle<Weather>>;
};

// A widget with the objects A to D and the animations M and N. Each animation takes one second.
class MotionWidgetsTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    RegisterComponents<WeatherState>();
    SceneObject::Create("events")->AddComponent<EventSystem>();
  }
  template <class T>
  T* Author(std::string_view type, std::string_view fields) {
    const std::string motion =
        R"("components": [{"type": "FlowMotion", "fields": {"Steps": [{"Target": "@D", "actions": [{"type": "UIAnimScaleAction"}]}]}}])";
    std::vector<TemplateProblem> problems;
    const SceneObject* text = ObjectTemplate::Read(
        Concat(R"({"rect": {}, "components": [{"type": "CanvasGroup"}, {"type": ")", type, R"(", "fields": {)", fields,
               R"(}}], "children": [
          {"name": "A"}, {"name": "B"}, {"name": "C"}, {"name": "D"}, {"name": "M", )",
               motion, R"(}, {"name": "N", )", motion, "}]}"),
        "widget", problems);
    for (auto& problem : problems) ADD_FAILURE() << problem.message;
    widget = Instantiate(*text);
    return widget->GetComponent<T>();
  }
  std::string Seen() const {  // returns the names of the active objects
    std::string names;
    for (const char* name : {"A", "B", "C"})
      if (FindInChildren(*widget, name)->ActiveSelf()) names += name;
    return names;
  }
  std::string SeenAfter(float seconds) {
    FrameLoop::Tick(seconds);
    return Seen();
  }
  Callback<> Say(std::string word) {
    return {log, [this, word] { log->text += word + " "; }};
  }
  std::string Told() { return std::exchange(log->text, ""); }

  struct Log final : Object {
    std::string text;
  };
  Ref<Log> log = New<Log>();
  SceneObject* widget = nullptr;
};

TEST_F(MotionWidgetsTest, ObjectsAreSeenWhileAnyStateWantsThem) {
  auto* toggle = Author<FlowMultiToggle>("FlowMultiToggle", R"("states": [
    {"name": "first", "activeWhileOn": ["@A", "@B"], "activeWhileOff": ["@C"]}, {"name": "second", "isOn": true, "activeWhileOn": ["@B"]}])");
  EXPECT_EQ(SeenAfter(0), "BC");
  toggle->SetStateActive("first", true);
  EXPECT_EQ(Seen(), "AB");
  toggle->SetStateActive("second", false);
  EXPECT_EQ(Seen(), "AB");
  toggle->SetStateActive("third", true);
  EXPECT_FALSE(toggle->GetStateActive("third"));
  widget->SetActive(false);
  toggle->SetStateActive(0, false);
  EXPECT_EQ(Seen(), "C") << "also while nobody sees it";
  widget->SetActive(true);
  EXPECT_EQ(SeenAfter(0), "C");
}

TEST_F(MotionWidgetsTest, BothLooksAreSeenWhileAStateChanges) {
  const struct {
    const char *fields, *changing, *changed;
  } cases[] = {{R"("sequencer": "@M")", "AB", "A"},
               {R"("sequencer": "@M", "skipForwardsAnim": true)", "A", "A"},
               {R"("sequencer": "@M", "forwardsTimeScale": 4)", "A", "A"}};
  for (auto& c : cases) {
    auto* toggle = Author<FlowMultiToggle>(
        "FlowMultiToggle",
        Concat(R"("states": [{"activeWhileOn": ["@A"], "activeWhileOff": ["@B"], )", c.fields, "}]"));
    EXPECT_EQ(SeenAfter(0), "BC");
    toggle->SetStateActive("State", true);
    EXPECT_EQ(Seen(), "ABC");
    EXPECT_EQ(SeenAfter(0.3f), std::string(c.changing) + "C") << c.fields;
    FrameLoop::Tick(0.3f);
    FrameLoop::Tick(0.3f);
    FrameLoop::Tick(0.3f);
    EXPECT_EQ(SeenAfter(0.1f), std::string(c.changed) + "C") << c.fields;
    toggle->SetStateActive("State", false);
    toggle->SetStateActive("State", true);
    FrameLoop::Tick(0.1f);
    EXPECT_EQ(SeenAfter(0.1f), "AC") << "it had not come far";
  }
}

TEST_F(MotionWidgetsTest, ATypedToggleHasAStateForEachName) {
  auto* weather = Author<WeatherState>(
      "WeatherState", R"("states": [{"name": "Snow", "isOn": true, "activeWhileOn": ["@A"]}, {"name": "Fog"}])");
  EXPECT_EQ(weather->StateCount(), 3);
  EXPECT_TRUE(weather->GetStateActive(Weather::Snow) && weather->GetStateActive("Snow") &&
              !weather->GetStateActive(Weather::Sun));
  EXPECT_FALSE(weather->GetState("Fog"));
  auto* made = SceneObject::Create("made")->AddComponent<WeatherState>();
  made->SetStateActive(Weather::Rain, true);
  EXPECT_TRUE(made->GetStateActive(Weather::Rain));
}

TEST_F(MotionWidgetsTest, AToggleMovesBetweenItsLooks) {
  auto* toggle = Author<FlowToggle>(
      "FlowToggle",
      R"("states": {"Selected": "@M"}, "activeWhileOn": ["@A"], "activeWhileOff": ["@B"], "activeWhileEnabled": ["@A", "@C"])");
  EXPECT_EQ(SeenAfter(0), "ABC") << "enabled wants A, too";
  toggle->SetIsOn(true);
  EXPECT_EQ(SeenAfter(0.3f), "ABC");
  for (int i = 0; i < 4; ++i) FrameLoop::Tick(0.3f);
  EXPECT_EQ(Seen(), "AC");
  toggle->SetInteractable(false);
  EXPECT_EQ(SeenAfter(0.1f), "A") << "still on";
}

TEST_F(MotionWidgetsTest, AClickWaitsForItsAnimation) {
  enum Press { Tap, Hold };
  const struct {
    const char* fields;
    Press press;
    bool interactable;
    const char *atOnce, *later;
  } cases[] = {
      {"", Tap, true, "immediate click ", ""},
      {R"("states": {"ClickReleased": "@M"})", Tap, true, "immediate ", "click "},
      {R"("states": {"ClickReleased": "@M"}, "waitForReleasedAnim": false)", Tap, true, "immediate click ", ""},
      {R"("states": {"ClickHeld": "@N", "ClickReleased": "@M"}, "waitForHeldAnim": true)", Tap, true, "immediate ",
       "click "},
      {R"("states": {"ClickReleased": "@M"})", Tap, false, "disabled ", ""},
      {R"("clickOnTouchDown": true)", Tap, true, "down immediate click ", ""},
      {R"("clickOnTouchHold": true, "touchHoldDuration": 0.5)", Tap, true, "", ""},
      {R"("clickOnTouchHold": true, "touchHoldDuration": 0.5)", Hold, true, "held immediate click ", ""}};
  for (auto& c : cases) {
    auto* button = Author<FlowButton>("FlowButton", c.fields);
    button->SetInteractable(c.interactable);
    button->OnClick.Add(Say("click"));
    button->OnClickImmediate.Add(Say("immediate"));
    button->OnClickDisabled.Add(Say("disabled"));
    button->OnClickDown.Add(Say("down"));
    button->OnClickHeld.Add(Say("held"));
    PointerEvent touch;
    for (int taps = 0; taps < 2; ++taps) {  // the second tap must do nothing while the first one waits
      button->OnPointerDown(touch);
      if (c.press == Hold)
        for (int i = 0; i < 3; ++i) FrameLoop::Tick(0.2f);
      else FrameLoop::Tick(0.1f);
      button->OnPointerUp(touch);
      button->OnPointerClick(touch);
      if (taps == 0) EXPECT_EQ(Told(), c.atOnce) << c.fields;
      if (!*c.later) break;
    }
    for (int i = 0; i < 8; ++i) FrameLoop::Tick(0.3f);
    EXPECT_EQ(Told(), c.later) << c.fields;
  }
}

TEST_F(MotionWidgetsTest, ATransitionShowsAndHides) {
  const char* const kinds[] = {
      R"("transitionType": "None")", R"("transitionType": "Fade", "canvasGroup": "@.")",
      R"("transitionType": "FlowMotion", "transitionIn": "@M", "transitionOut": "@N")",
      R"("transitionType": "FlowMotionYoyo", "transition": "@M")",
      R"("transitionType": "FlowMotion", "transitionIn": "@M")"};
  for (const char* kind : kinds) {
    auto* piece = Author<FlowTransition>("FlowTransition", kind);
    for (auto* motion : widget->GetComponentsInChildren<FlowMotion>())
      motion->Settings.Activation = UIAnimSequencerSettings::ActivationTriggers::Never;
    piece->transitionInComplete.Add(Say("in"));
    piece->transitionOutComplete.Add(Say("out"));
    for (int i = 0; i < 5; ++i) FrameLoop::Tick(0.3f);
    Told();
    piece->SetActive(true);
    EXPECT_EQ(Told(), "") << kind << ": it is there already";
    piece->SetActive(false);
    for (int i = 0; i < 5; ++i) FrameLoop::Tick(0.3f);
    EXPECT_EQ(Told(), "out ") << kind;
    EXPECT_FALSE(widget->ActiveSelf()) << kind;
    piece->SetActive(true);
    FrameLoop::Tick(0.3f);
    Told();
    piece->SetActive(false);  // while it is still appearing
    for (int i = 0; i < 5; ++i) FrameLoop::Tick(0.3f);
    EXPECT_EQ(Told(), "out ") << kind;
    EXPECT_FALSE(widget->ActiveSelf()) << kind;
  }
}

TEST_F(MotionWidgetsTest, ATrackerWaitsAtTheEdge) {
  Screen::Tell({.width = 1000, .height = 1000});
  auto* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>();
  auto* camera = SceneObject::Create("camera")->AddComponent<Camera>();
  camera->isMain = true;
  camera->orthographic = true;
  camera->orthographicSize = 5;  // one unit is 100 pixels
  Transform& singer = *SceneObject::Create("singer")->Transform();
  auto* proxy = singer.Owner()->AddComponent<FlowTransformProxy>();
  proxy->Set("singer");
  std::vector<TemplateProblem> problems;
  SceneObject* sign = Instantiate(
      *ObjectTemplate::Read(
          R"({"rect": {}, "components": [{"type": "FlowTransformTracker", "fields": {"keepOnScreen": true, "pixelPerfect": true,
    "offScreenPadding": {"Left": 50}, "onScreenPadding": {"Left": 100}, "keepOnScreenBorder": 10}}]})",
          "sign", problems),
      canvas->Placement());
  auto* tracker = sign->GetComponent<FlowTransformTracker>();
  tracker->OnIsOffscreenChanged.Add({log, [this](bool off) { log->text += off ? "off " : "on "; }});
  tracker->Track("singer", Vec2{0, 20});
  const struct {
    float x;
    Vec2 place;
    const char* told;
  } cases[] = {
      {1, {100, 20}, ""}, {4.4f, {440, 20}, ""}, {6, {440, 20}, "off "}, {4.3f, {390, 20}, ""}, {3, {300, 20}, "on "}};
  for (auto& c : cases) {
    singer.SetPosition({c.x, 0, 10});
    FrameLoop::Tick(0.1f);
    EXPECT_EQ(As<RectTransform>(sign->Transform())->AnchoredPosition(), c.place) << c.x;
    EXPECT_EQ(Told(), c.told) << c.x;
  }
  singer.Owner()->SetActive(false);
  EXPECT_FALSE(FlowTransformProxy::GetProxy("singer"));
}

}  // namespace lumaro
