#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/componentlibrary/motion/FlowButton.h"
#include "game/componentlibrary/motion/FlowToggle.h"
#include "game/componentlibrary/motion/FlowTransformProxy.h"
#include "game/componentlibrary/motion/FlowTransformTracker.h"
#include "game/ui/motion/widgets/MotionWidgetsForTests.h"

namespace lumaro {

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

class ListeningButton final : public FlowButton {
 public:
  Callback<std::string> Heard;
  void Hear(const std::string& event) { Heard(event); }
  using Authored = Fields<FlowButton, &ListeningButton::Hear>;
};

TEST_F(MotionWidgetsTest, AClickWaitsForItsAnimation) {
  RegisterComponents<ListeningButton>();
  constexpr const char* kListens = R"(
      "onClickImmediate": [{"target": "@.", "method": "Hear", "argument": "immediate "}],
      "onClickDisabled": [{"target": "@.", "method": "Hear", "argument": "disabled "}],
      "onClickDown": [{"target": "@.", "method": "Hear", "argument": "down "}],
      "onClickHeld": [{"target": "@.", "method": "Hear", "argument": "held "}])";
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
    auto* button = Author<ListeningButton>("ListeningButton", Concat(kListens, *c.fields ? ", " : "", c.fields));
    button->Heard = {log, [this](const std::string& event) { log->text += event; }};
    button->SetInteractable(c.interactable);
    button->OnClick.Add(Say("click"));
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
