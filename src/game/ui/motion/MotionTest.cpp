#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/app/EngineClock.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/app/GameObjectUtils.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/ui/motion/CurveStore.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/MotionFeature.h"
#include "game/ui/motion/UIAnimCustomAction.h"
#include "game/ui/motion/actions/EventActions.h"
#include "game/ui/motion/actions/LookActions.h"
#include "game/ui/motion/actions/SwingActions.h"
#include "game/ui/motion/actions/TransformActions.h"

namespace lumaro {

// A panel of 100 by 80 at (10, 20) with an image, a lamp at (110, 20), and a FlowMotion from a template.
class MotionTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    EngineClock::Current().maximumDeltaTime = 1e9f;
    ObjectTemplate::Provide(
        "row",
        R"({"components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never", "EventTag": "rows"},
      "Steps": [{"actions": [{"type": "UIAnimWaitAction"}]}]}}]})");
  }
  void Author(const std::string& steps, const std::string& settings = R"("Activation": "Never")",
              const std::string& others = "") {
    std::vector<TemplateProblem> problems;
    const SceneObject* text = ObjectTemplate::Read(
        Concat(R"({"name": "Screen", "rect": {"sizeDelta": [1000, 1000]},
      "components": [{"type": "FlowMotion", "fields": {"Settings": {)",
               settings, R"(}, "Steps": [)", steps, R"(]}}], "children": [
        {"name": "Panel", "rect": {"sizeDelta": [100, 80], "anchoredPosition": [10, 20, 0]}, "components": [{"type": "Image"}]},
        {"name": "Lamp", "rect": {"anchorMin": [0, 0], "anchorMax": [0, 0], "anchoredPosition": [610, 520, 0]}, "components": [{"type": "Image"}]})",
               others, "]}"),
        "motion", problems);
    for (auto& problem : problems) ADD_FAILURE() << problem.message;
    motion = Instantiate(*text)->GetComponent<FlowMotion>();
    panel = FindInChildren(*motion->Owner(), "Panel")->GetComponent<Image>();
  }
  void Frame(float seconds) { FrameLoop::Tick(seconds); }
  RectTransform& Place() { return *As<RectTransform>(panel->Placement()); }

  // Returns the value of a property by its name.
  float Look(std::string_view what) {
    if (what == "x") return Place().AnchoredPosition().x;
    if (what == "y") return Place().AnchoredPosition().y;
    if (what == "scale") return Place().LocalScale().x;
    if (what == "angle") return std::remainder(Place().LocalRotation().EulerAngles().z, 360.0f);
    if (what == "width") return Place().SizeDelta().x;
    if (what == "height") return Place().SizeDelta().y;
    if (what == "alpha") return panel->Tint().a;
    if (what == "red") return panel->Tint().r;
    if (what == "fill") return panel->FillAmount();
    if (what == "shown") return panel->Owner()->ActiveSelf();
    throw OutOfRangeError(std::string(what));
  }

  struct Log final : Object {
    std::string text;
  };
  std::string Told() { return std::exchange(log->text, ""); }
  void Listen() {
    auto say = [this](const char* word) { return Callback<>(log, [this, word] { log->text += Concat(word, " "); }); };
    motion->Settings.OnSequenceStart.Add(say("start"));
    motion->Settings.OnSequenceComplete.Add(say("complete"));
    motion->Settings.OnSequenceRewind.Add(say("rewind"));
  }

  Ref<Log> log = New<Log>();
  Ref<FlowMotion> motion;
  Ref<Image> panel;
};

TEST_F(MotionTest, ActionsTakeTheirTargetFromHereToThereAndBack) {
  const struct {
    const char *action, *fields, *look;
    float start, middle, end;
  } cases[] = {
      {"UIAnimScaleAction", "", "scale", 0, 0.5f, 1},
      {"UIAnimScaleAction", R"("Direction": "OutTo", "Scale": [2, 2, 2], "ScaleMode": "Relative")", "scale", 1, 2, 3},
      {"UIAnimMoveRelativeAction", R"("Movement": [0, -60, 0])", "y", -40, -10, 20},
      {"UIAnimMoveRelativeAction", R"("Movement": [40, 0, 0], "Direction": "FromCurrent")", "x", 10, 30, 50},
      {"UIAnimMoveRelativeAction", R"("Movement": [0, 100, 0], "Ease": {"Ease": "OutQuad"})", "y", 120, 45, 20},
      {"UIAnimMoveRelativeAction",
       R"("Movement": [0, 100, 0], "Ease": {"Ease": "Custom", "Curve": {"keys": [{"value": 2}, {"time": 1, "value": 2}]}})",
       "y", 120, -80, -80},
      {"UIAnimFlyAction", "", "x", -1990, -990, 10},
      {"UIAnimFlyAction", R"("Travel": "Up", "Distance": 100, "Direction": "OutTo")", "y", 20, 70, 120},
      {"UIAnimMoveToObjectAction", R"("TargetLocator": "@Lamp", "Direction": "OutTo")", "x", 10, 60, 110},
      {"UIAnimMoveBetweenAction", R"("from": "@Lamp", "to": "@Panel", "ease": {"Ease": "OutQuad"})", "x", 110, 35, 10},
      {"UIAnimRotateAction", R"("Rotation": [0, 0, 90], "RotationMode": "Relative")", "angle", -90, -45, 0},
      {"UIAnimRotateAction", R"("Rotation": [0, 0, 350], "Direction": "OutTo")", "angle", 0, -5, -10},
      {"UIAnimResizeAction", R"("Size": [200, 0], "Direction": "OutTo")", "width", 100, 150, 200},
      {"UIAnimResizeAction", R"("Size": [200, 75.5], "Direction": "OutTo", "PixelPerfect": true)", "height", 80, 78,
       76},
      {"UIAnimFadeAction", "", "alpha", 0, 0.5f, 1},
      {"UIAnimFadeAction", R"("Alpha": 0.5, "FadeMode": "Relative", "Direction": "OutTo")", "alpha", 1, 1, 1},
      {"UIAnimFadeableAction", R"("Alpha": 0.5, "FadeMode": "Multiply", "Direction": "OutTo")", "alpha", 1, 0.75f,
       0.5f},
      {"UIAnimColorAction", R"("Color": "#00FF00FF", "Direction": "OutTo")", "red", 1, 0.5f, 0},
      {"UIAnimFillAmountAction", "", "fill", 0, 0.5f, 1},
      {"UIAnimGradientAction", R"("Gradient": {"colors": [{"color": "#000000FF"}, {"color": "#FFFFFFFF", "time": 1}]})",
       "red", 0, 0.5f, 1},
      {"UIAnimShowAction", "", "shown", 0, 1, 1},
      {"UIAnimHideAction", "", "shown", 1, 0, 0}};
  for (auto& c : cases) {
    Author(Concat(R"({"Target": "@Panel", "Duration": 2, "Delay": 1, "actions": [{"type": ")", c.action,
                  R"(", "fields": {)", c.fields, "}}]}"));
    const std::string why = Concat(c.action, " ", c.fields);
    const float before = Look(c.look);
    motion->PlayFromStart();
    Frame(0.01f);
    EXPECT_NEAR(Look(c.look), c.start, 0.01f) << why << " at its start";
    Frame(1.991f);
    EXPECT_NEAR(Look(c.look), c.middle, 0.01f) << why << " half way";
    Frame(5);
    EXPECT_NEAR(Look(c.look), c.end, 0.01f) << why << " at its end";
    motion->PlayBackwards();
    Frame(5);
    EXPECT_NEAR(Look(c.look), c.start, 0.01f) << why << " back at its start";
    motion->PlayForward();
    Frame(5);
    motion->Rewind();
    EXPECT_NEAR(Look(c.look), c.start, 0.01f) << why << " rewound";
    motion->RestoreToOriginalState();
    EXPECT_NEAR(Look(c.look), before, 0.01f) << why << " taken back";
  }
}

TEST_F(MotionTest, AnAnimationInCodeKnowsWhenItPlays) {
  Author(R"({"actions": [{"type": "UIAnimWaitAction"}]},
      {"Delay": 0.5, "Duration": 2, "actions": [{"type": "UIAnimCustomAction", "fields": {"customActions": ["@Code"]}}]})",
         R"("Activation": "Never")", R"(, {"name": "Code", "components": [{"type": "TriggerActionCustomAction"}]})");
  motion->PlayFromStart();
  Frame(0.01f);
  const auto* code = FindInChildren(*motion->Owner(), "Code")->GetComponent<UIAnimCustomActionComponent>();
  EXPECT_NEAR(code->StartTime, 1.5f, 0.002f);
  EXPECT_NEAR(code->EndTime, 3.5f, 0.002f);
}

TEST_F(MotionTest, CodeTweensAnObjectWithoutASequence) {
  Author("");
  const TransformHelper place(panel->Placement());
  place.DOLocalMove({110, 20, 0}, 1);
  place.DOLocalScale({3, 3, 3}, 1);
  Frame(0.01f);
  Frame(2);
  EXPECT_EQ(Look("x"), 110);
  EXPECT_EQ(Look("scale"), 3);
}

TEST_F(MotionTest, AuthorsHearOfTheirMistakes) {
  const struct {
    const char *step, *title;
  } cases[] = {
      {R"("actions": [{"type": "UIAnimScaleAction"}])", "No Target!"},
      {R"("Target": "@Panel", "actions": [{"type": "UIAnimFadeAction"}])", "Missing Canvas Group"},
      {R"("Target": "@Panel", "actions": [{"type": "UIAnimMoveToObjectAction"}])", "Missing Target!"},
      {R"("Target": "@.", "actions": [{"type": "UIAnimColorAction"}])", "No Renderer or Graphic!"},
      {R"("Target": "@.", "actions": [{"type": "UIAnimFillAmountAction"}])", "No Image!"},
      {R"("Target": "@.", "actions": [{"type": "UIAnimParticleAction"}])", "Cant find any particles!"},
      {R"("Target": "@Panel", "actions": [{"type": "UIAnimColorAction"}])", nullptr}};
  for (auto& c : cases) {
    Author(Concat("{", c.step, "}"));
    std::vector<UIAnimAction::ValidationResult> problems;
    motion->Steps[0]->Initialise(*motion);
    motion->Steps[0]->actions[0]->ValidateAction(problems);
    ASSERT_EQ(problems.size(), c.title ? 1u : 0u) << c.step;
    if (c.title) EXPECT_EQ(problems[0].Title, c.title);
  }
}

// A step in the old format has one field for each kind of action.
TEST_F(MotionTest, OldStepsPlayWhatWasEnabled) {
  Author(
      R"({"type": "FlowMotionStep", "fields": {"Target": "@Panel", "UIAnimScaleAction": {"Enabled": true}, "UIAnimFadeAction": {"Enabled": true}, "UIAnimFlyAction": {}}})");
  const auto& actions = motion->Steps[0]->actions;
  ASSERT_EQ(actions.size(), 2u);
  EXPECT_TRUE(As<UIAnimFadeAction>(actions[0]) && As<UIAnimScaleAction>(actions[1]));
}

TEST_F(MotionTest, ShakesComeBack) {
  const struct {
    const char *action, *look;
  } cases[] = {
      {R"({"type": "UIAnimPunchAction", "fields": {"Amount": [25, 0, 0], "Vibrato": 10}})", "x"},
      {R"({"type": "UIAnimShakeAction", "fields": {"Strength": 20}})", "x"},
      {R"({"type": "UIAnimShakeAction", "fields": {"Values": "Individual", "Strengths": [20, 0, 0], "Intensity": "DefaultReverse"}})",
       "x"},
      {R"({"type": "UIAnimShakeAction", "fields": {"Control": "Scale", "Strength": 0.5}})", "scale"}};
  for (auto& c : cases) {
    Author(Concat(R"({"Target": "@Panel", "actions": [)", c.action, "]}"));
    const float before = Look(c.look);
    motion->PlayFromStart();
    float furthest = 0;
    for (int i = 0; i < 50; ++i) {
      Frame(0.02f);
      furthest = std::max(furthest, std::abs(Look(c.look) - before));
    }
    EXPECT_GT(furthest, 0.05f) << c.action;
    if (std::string_view(c.action).find("Individual") != std::string_view::npos)
      EXPECT_NEAR(Look("y"), 20, 0.01f) << "only along x";
    Frame(1);
    EXPECT_NEAR(Look(c.look), before, 0.001f) << c.action;
  }
  UIAnimShakeAction shake;
  shake.Strength = 10;
  const auto swings = shake.Shake(0.5f);
  std::string magnitudes;
  for (Vec3 end : swings.ends) magnitudes += Concat(std::round(end.Length()), " ");
  EXPECT_EQ(magnitudes, "10 8 6 4 0 ");
}

// Each step sends its name when it starts. The log shows their order.
TEST_F(MotionTest, StepsFollowEachOther) {
  auto step = [](const char* name, float delay, float duration, const char* more = R"("Flow": "Append")") {
    return Concat(R"({"Delay": )", delay, R"(, "Duration": )", duration, ", ", more,
                  R"(, "actions": [{"type": "UIAnimEventAction", "fields": {"CustomEventName": ")", name,
                  R"("}}, {"type": "UIAnimWaitAction"}]})");
  };
  const struct {
    std::string steps;
    const char* begins;
    float duration;
  } cases[] = {
      {Concat(step("a", 0, 1), ",", step("b", 0.5f, 1, R"("Flow": "Join")"), ",", step("c", 0, 0.5f)),
       "a 0.0 b 0.5 c 1.5 ", 2},
      {Concat(step("a", 0.2f, 1, R"("LoopSettings": {"Enabled": true, "LoopCount": 3})"), ",", step("b", 0, 1)),
       "a 0.2 b 3.2 ", 4.2f},
      {Concat(step("a", 0, 1), ",", step("b", 0.3f, 5, R"("Flow": "Independent")"), ",", step("c", 0, 1)),
       "a 0.0 b 0.3 c 1.0 ", 5.3f},
      {"", "", 0}};
  for (const char* name : {"a", "b", "c"})
    AnimSequencer::InternalEvents->Of(name).Add(
        {log, [this, name](const AnimSequencer::EventData&) { log->text += name; }});
  for (auto& c : cases) {
    Author(c.steps);
    motion->PlayFromStart();
    EXPECT_NEAR(motion->Duration(), c.duration, 0.002f);
    std::string begins;
    for (int tenth = 0; tenth < 60; ++tenth) {
      Frame(tenth ? 0.1f : 0.01f);
      for (char each : Told()) begins += Concat(std::string(1, each), " ", tenth / 10, ".", tenth % 10, " ");
    }
    EXPECT_EQ(begins, c.begins);
    EXPECT_TRUE(motion->IsAtEnd());
  }
}

TEST_F(MotionTest, AnEventTellsCodeWhichStepSentIt) {
  Author(
      R"({"Delay": 0.5, "Duration": 1, "actions": [{"type": "UIAnimEventAction", "fields": {"EventStyle": "CustomTargetEvent",
        "Event": [{"target": "@.", "method": "Pause"}]}}]})");
  auto* action = As<UIAnimEventAction>(motion->Steps[0]->actions[0]);
  action->Event.Add({log, [this](const AnimSequencer::EventData& data) {
                       EXPECT_EQ(data.Sequencer, motion);
                       EXPECT_EQ(data.Step, motion->Steps[0]);
                       log->text += "sent ";
                     }});
  motion->PlayFromStart();
  for (int tenth = 0; tenth < 10; ++tenth) Frame(0.1f);
  EXPECT_EQ(Told(), "sent ");
  EXPECT_FALSE(motion->IsPlaying());
}

TEST_F(MotionTest, TellsOfItsEndsAndPlaysAgain) {
  Author(R"({"Target": "@Panel", "actions": [{"type": "UIAnimFadeAction"}]})");
  Listen();
  motion->PlayFromStart();
  Frame(0.5f);
  EXPECT_EQ(Told(), "start ");
  motion->PlayFromStart();
  EXPECT_EQ(Told(), "complete ") << "the first play ends before the second begins";
  Frame(2);
  EXPECT_EQ(Told(), "start complete ");
  EXPECT_EQ(motion->Progress(), 0) << "wraps";
  motion->PlayBackwards(2);
  Frame(0.25f);
  EXPECT_NEAR(panel->Tint().a, 0.5f, 0.01f);
  motion->Skip();
  EXPECT_TRUE(motion->IsSkipped() && motion->IsAtEnd());
  EXPECT_EQ(panel->Tint().a, 1);
  Tweens::KillAll(motion);
  motion->PlayFromEnd();  // creates the tweens again
  Frame(2);
  EXPECT_EQ(Told(), "complete start rewind ");
  motion->Clean();
  EXPECT_EQ(panel->Tint().a, 1);
  EXPECT_FALSE(motion->IsCreated());
}

TEST_F(MotionTest, PlaysWithItsObject) {
  const struct {
    const char *settings, *begun, *switchedOff;
    float alpha;
  } cases[] = {
      {R"("Activation": "OnEnable")", "start ", "", 0},
      {R"("Activation": "OnStart", "DisableBehaviour": "Skip")", "start ", "complete ", 1},
      {R"("DisableBehaviour": "Rewind", "LoopSettings": {"Enabled": true, "LoopCount": -1})", "start ", "rewind ", 0},
      {R"("LayoutGroupFrameDelay": 1)", "", "", 1},
      {R"("Delay": 0.5)", "", "", 1}};
  for (auto& c : cases) {
    Author(R"({"Target": "@Panel", "actions": [{"type": "UIAnimFadeAction"}]})", c.settings);
    Listen();
    Frame(0.01f);
    EXPECT_EQ(Told(), c.begun) << c.settings;
    motion->Owner()->SetActive(false);
    EXPECT_EQ(Told(), c.switchedOff) << c.settings;
    EXPECT_NEAR(panel->Tint().a, c.alpha, 0.01f) << c.settings;
    EXPECT_FALSE(motion->IsPlaying());
  }
}

TEST_F(MotionTest, LoopsCountForItsDuration) {
  const struct {
    int count;
    float duration;
  } cases[] = {{0, 1}, {1, 1}, {3, 3}, {-1, 10}};
  for (auto& c : cases) {
    Author(
        R"({"Target": "@Panel", "actions": [{"type": "UIAnimFadeAction"}]})",
        Concat(R"("Activation": "Never", "Delay": 2, "LoopSettings": {"Enabled": true, "LoopCount": )", c.count, "}"));
    EXPECT_NEAR(motion->Duration(), c.duration + 2, 0.001f) << "a clone knows it before it is played";
    motion->Create();
    EXPECT_NEAR(motion->Duration(), c.duration + 2, 0.02f);
    EXPECT_NEAR(motion->DurationOneLoop(), 3, 0.002f);
  }
}

TEST_F(MotionTest, StartsOthersByName) {
  Author(
      R"({"actions": [{"type": "UIAnimSequencerAction", "fields": {"eventTag": "rows", "eventStyle": "CustomStringSequenceWithInterval", "invocationInterval": 0.2}}]})",
      R"("Activation": "Never")",
      R"(, {"name": "Row1", "use": "row"}, {"name": "Row2", "use": "row"}, {"name": "Row3", "use": "row"})");
  auto rows = motion->Owner()->GetComponentsInChildren<FlowMotion>();
  ASSERT_EQ(rows.size(), 4u);
  motion->PlayFromStart();
  std::string playing;
  for (int tenth = 0; tenth < 5; ++tenth) {
    Frame(0.1f);
    playing += Concat(rows[1]->IsPlaying() + rows[2]->IsPlaying() + rows[3]->IsPlaying(), " ");
  }
  EXPECT_EQ(playing, "0 1 2 2 3 ");
}

TEST_F(MotionTest, SharedCurvesAreKnownByNumber) {
  std::vector<TemplateProblem> problems;
  Resources::Provide(
      "CurveStore", ObjectTemplate::Read(R"({"components": [{"type": "CurveStore", "fields": {"CurveSettings": [
    {"Id": 3, "Name": "Up", "Curve": {"keys": [{"value": 1}, {"time": 1, "value": 1}]}}]}}]})",
                                         "curves", problems));
  EXPECT_TRUE(CurveStore::Find(3, ""));
  EXPECT_EQ(Resources::Load<CurveStore>("CurveStore")->GetNextFreeId(), 4);
  EXPECT_FALSE(CurveStore::Find(4, "") || CurveStore::Find(3, "Elsewhere"));
  auto* twice = ObjectTemplate::Read(
      R"({"components": [{"type": "CurveStore", "fields": {"CurveSettings": [{"Id": 3}, {"Id": 3}]}}]})", "twice",
      problems);
  EXPECT_THROW(twice->GetComponent<CurveStore>()->OnAuthored(), InvalidOperationError);
}

}  // namespace lumaro
