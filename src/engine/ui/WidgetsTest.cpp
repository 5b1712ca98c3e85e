#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/app/PlatformServices.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/input/Fingers.h"
#include "engine/input/Keystrokes.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Font.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/LinearLayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Touchable.h"

namespace engine {

class Widgets : public testing::Test {
 protected:
  Widgets() { SceneObject::Create("events")->AddComponent<EventSystem>(); }

  // Creates a widget that receives touches, at a position in screen pixels.
  template <class T>
  T* Put(Rect pixels, Transform* parent = nullptr) {
    SceneObject* object = SceneObject::Create("widget", parent ? parent : canvas->Transform());
    object->AddComponent<Touchable>();
    auto* rect = object->GetComponent<RectTransform>();
    rect->SetSizeDelta(pixels.Size());
    rect->SetPosition(pixels.Center());
    return object->AddComponent<T>();
  }
  SceneObject* Build(const std::string& text, Vec2 place) {
    RegisterEngineComponents();
    std::vector<TemplateProblem> problems;
    SceneObject* object = Instantiate(*ObjectTemplate::Read(text, "widget", problems), canvas->Transform());
    for (const TemplateProblem& problem : problems) ADD_FAILURE() << problem.message;
    object->Transform()->SetPosition({place.x, place.y, 0});
    return object;
  }
  static void Touch(bool down, Vec2 at, float seconds = 0.02f) {
    Fingers::Tell(0, down, at);
    FrameLoop::Tick(seconds);
  }
  static void Tap(Vec2 at) {
    Touch(/*down=*/true, at);
    Touch(/*down=*/false, at);
  }
  static void Press(Key key) {
    Keyboard::Tell(key, /*down=*/true);
    Keyboard::Tell(key, /*down=*/false);
    FrameLoop::Tick(0.02f);
  }
  static void Type(const char* text) {
    Keyboard::TellWritten(text);
    FrameLoop::Tick(0.02f);
  }
  SceneObject* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>()->Owner().get();
};

// ---- Scroll views

class Scrolling : public Widgets {
 protected:
  Scrolling() {
    view->horizontal = false;
    view->content = As<RectTransform>(Put<RectTransform>({0, -600, 200, 1000}, view->Placement())->Placement());
    view->content->SetAnchorMin({0.5f, 1});
    view->content->SetAnchorMax({0.5f, 1});
    view->content->SetPivot({0.5f, 1});
    view->content->SetAnchoredPosition({0, 0});
  }
  // The distance between the top of the content and the top of the window.
  float Scrolled() const { return view->content->AnchoredPosition().y; }
  ScrollView* view = Put<ScrollView>({0, 0, 200, 400});
};

TEST_F(Scrolling, FollowsTheFingerAndGivesWayLessBeyondAnEnd) {
  Touch(/*down=*/true, {100, 100});
  Touch(/*down=*/true, {100, 120});
  Touch(/*down=*/true, {100, 320});
  EXPECT_FLOAT_EQ(Scrolled(), 200);
  EXPECT_FLOAT_EQ(view->NormalizedPosition().y, 1 - 200 / 600.0f);
  // 220 below the point where it was touched, so the content moves less than 20 beyond its top.
  Touch(/*down=*/true, {100, -100});
  EXPECT_LT(Scrolled(), 0);
  EXPECT_GT(Scrolled(), -220);
  Touch(/*down=*/false, {100, -100});
  for (int i = 0; i < 60; ++i) FrameLoop::Tick(0.02f);
  EXPECT_NEAR(Scrolled(), 0, 0.01f) << "eases back to its end";
}

TEST_F(Scrolling, CoastsAndComesToRest) {
  int told = 0;
  view->OnValueChanged.Add({view, [&](Vec2) { ++told; }});
  view->content->SetSizeDelta({200, 100000});
  view->velocity = {0, 1000};
  for (int i = 0; i < 10; ++i) FrameLoop::Tick(0.1f);
  EXPECT_NEAR(view->velocity.y, 135, 0.1f) << "what the deceleration rate leaves after a second";
  for (int i = 0; i < 300; ++i) FrameLoop::Tick(0.02f);
  EXPECT_EQ(view->velocity.y, 0);
  const int before = told;
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(told, before) << "a list at rest tells nothing";
  view->velocity = {0, 1000};
  Touch(/*down=*/true, {100, 100});
  EXPECT_EQ(view->velocity.y, 0) << "a finger stops it";
}

TEST_F(Scrolling, ATouchThatStopsItTapsNothing) {
  view->content->SetSizeDelta({200, 100000});
  auto* button = Put<Button>({0, -1000, 200, 2000}, view->content.get());
  int taps = 0;
  button->OnClick.Add({button, [&taps] { ++taps; }});
  view->velocity = {0, 1000};
  Tap({100, 100});
  EXPECT_EQ(taps, 0);
  Tap({100, 100});
  EXPECT_EQ(taps, 1);
}

// If a list moves its own content during a drag, the drag continues from the new position.
TEST_F(Scrolling, ADragGoesOnWhereTheContentIsNow) {
  Touch(/*down=*/true, {100, 100});
  Touch(/*down=*/true, {100, 150});
  PointerEvent event;
  event.position = {100, 150};
  view->OnEndDrag(event);
  view->content->SetAnchoredPosition({0, 300});
  view->OnBeginDrag(event);
  Touch(/*down=*/true, {100, 160});
  EXPECT_FLOAT_EQ(Scrolled(), 310);
  event.finger = 1;
  event.position = {0, 0};
  view->OnDrag(event);
  EXPECT_FLOAT_EQ(Scrolled(), 310) << "a second finger does not tear at it";
}

TEST_F(Scrolling, ASmallListStaysAtItsStart) {
  view->content->SetSizeDelta({200, 100});
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(Scrolled(), 0);
  EXPECT_EQ(view->NormalizedPosition().y, 1);
  Fingers::TellWheel({{100, 100}, {0, -500}});
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(Scrolled(), 0);
  view->content->SetSizeDelta({200, 1000});
  Fingers::TellWheel({{100, 100}, {0, -250}});
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(Scrolled(), 250);
}

// ---- Values

TEST_F(Widgets, ASliderGoesWhereTheFingerIs) {
  SceneObject* object =
      Build(R"({"rect": {"sizeDelta": [200, 50]}, "components": [{"type": "Touchable"},
      {"type": "Slider", "fields": {"value": 0.75, "handle": "@Handle"}}], "children": [{"name": "Handle", "rect": {"sizeDelta": [10, 50]}}]})",
            {200, 25});
  auto* slider = object->GetComponent<Slider>();
  const auto handle = [&] { return object->Transform()->Child(0)->Position().x; };
  EXPECT_FLOAT_EQ(handle(), 250) << "the template's value";
  slider->SetRange(0, 10);
  Touch(/*down=*/true, {150, 25});
  EXPECT_FLOAT_EQ(slider->Value(), 2.5f);
  EXPECT_FLOAT_EQ(handle(), 150);
  slider->SetRange(0, 5);
  EXPECT_FLOAT_EQ(handle(), 200) << "the same value is now in the middle";
  Touch(/*down=*/true, {900, 25});
  EXPECT_FLOAT_EQ(slider->Value(), 5);
  slider->SetRange(0, 4);
  EXPECT_FLOAT_EQ(slider->Value(), 4);
}

TEST_F(Widgets, OneToggleOfAGroupIsOn) {
  auto* group = canvas->AddComponent<ToggleGroup>();
  std::vector<Toggle*> toggles;
  for (int i = 0; i < 3; ++i) {
    toggles.push_back(Put<Toggle>({static_cast<float>(i) * 100, 0, 100, 100}));
    toggles.back()->SetGroup(group);
  }
  auto states = [&] { return Concat(toggles[0]->IsOn(), toggles[1]->IsOn(), toggles[2]->IsOn()); };
  Tap({50, 50});
  Tap({250, 50});
  EXPECT_EQ(states(), Concat(false, false, true));
  Tap({250, 50});
  EXPECT_EQ(states(), Concat(false, false, true)) << "one stays on";
  group->allowSwitchOff = true;
  Tap({250, 50});
  EXPECT_EQ(states(), Concat(false, false, false));
}

TEST_F(Widgets, ADropDownOpensOverEverything) {
  SceneObject* object =
      Build(R"({"rect": {"sizeDelta": [200, 50]}, "components": [{"type": "Touchable"},
      {"type": "Dropdown", "fields": {"options": ["one", "two", "three"], "list": "@List", "row": "@Row", "caption": "@Caption"}}],
    "children": [{"name": "Caption", "rect": {}, "components": [{"type": "Label"}]},
      {"name": "List", "rect": {"sizeDelta": [200, 150], "anchoredPosition": [0, -100, 0]}, "components": [{"type": "VerticalLayoutGroup"}]},
      {"name": "Row", "rect": {"sizeDelta": [200, 50]}, "components": [{"type": "Touchable"}, {"type": "Button"},
         {"type": "LayoutElement", "fields": {"preferredWidth": 200, "preferredHeight": 50}}],
       "children": [{"name": "Text", "rect": {}, "components": [{"type": "Label"}]}]}]})",
            {300, 500});
  auto* dropdown = object->GetComponent<Dropdown>();
  Tap({300, 500});
  ASSERT_TRUE(dropdown->IsOpen());
  Tap({300, 500 - 25 - 75});  // the second row
  EXPECT_EQ(dropdown->Value(), 1);
  EXPECT_EQ(object->GetComponentInChildren<Label>()->Text(), "two");
  EXPECT_FALSE(dropdown->IsOpen());
  Tap({300, 500});
  Tap({900, 900});
  EXPECT_FALSE(dropdown->IsOpen()) << "a tap elsewhere closes it";
  object->Transform()->SetPosition({300, 50, 0});
  Tap({300, 50});
  Tap({300, 50 + 25 + 25});  // there is no room below, so the list opens above the button
  EXPECT_EQ(dropdown->Value(), 2);
}

// ---- Typing

TEST_F(Widgets, AFieldTakesWhatIsTyped) {
  auto* field = Put<InputField>({0, 0, 300, 50});
  std::string told;
  field->OnValueChanged.Add({field, [&](const std::string& text) { told += "changed " + text + "|"; }});
  field->OnSubmitted.Add({field, [&](const std::string& text) { told += "submitted " + text + "|"; }});
  field->OnEndEdit.Add({field, [&](const std::string& text) { told += "ended " + text + "|"; }});
  Type("nobody listens");
  Tap({150, 25});
  Type("Añ😀");
  Press(Key::Left);
  Press(Key::Backspace);
  Press(Key::End);
  Press(Key::Backspace);
  Press(Key::Enter);
  EXPECT_EQ(told, "changed Añ😀|changed A😀|changed A|submitted A|ended A|");
  EXPECT_FALSE(field->IsFocused());
  Tap({150, 25});
  told.clear();
  field->SetText("A");
  Tap({900, 900});
  EXPECT_EQ(told, "ended A|") << "an equal text tells nothing, a tap elsewhere ends typing";
}

TEST_F(Widgets, ALongTextMovesSoThatItsCaretStaysInTheField) {
  SceneObject* object =
      Build(R"({"rect": {"sizeDelta": [300, 50]}, "components": [{"type": "Touchable"},
      {"type": "InputField", "fields": {"label": "@Text"}}],
    "children": [{"name": "Text", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1]}, "components": [{"type": "Label"}]}]})",
            {150, 25});
  auto* label = object->GetComponentInChildren<Label>();
  label->SetTypeface(Font::FromFile("/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf"));
  label->SetSize(50);  // a letter is 30 pixels wide
  const auto placeOf = [&](int letter) {
    return label->Placement()->LocalToWorld().Point(Vec3(label->PlaceOf(letter), 0)).x;
  };
  Tap({150, 25});
  Type("a name of 20 letters");
  EXPECT_NEAR(placeOf(20), 300, 2);
  Press(Key::Home);
  EXPECT_NEAR(placeOf(0), 0, 2);
  Press(Key::End);
  EXPECT_NEAR(placeOf(20), 300, 2);
  Press(Key::Enter);
  EXPECT_NEAR(placeOf(0), 0, 2) << "later, it is read from its start";
}

TEST_F(Widgets, ACopiedTextIsPastedAtTheCaret) {
  auto* field = Put<InputField>({0, 0, 300, 50});
  PlatformServices::Current().clipboard->Set("Anna\n#12");
  Tap({150, 25});
  Type("<>");
  Press(Key::Left);
  Keyboard::Tell(Key::Ctrl, /*down=*/true);
  Press(Key::V);
  Keyboard::Tell(Key::Ctrl, /*down=*/false);
  Type("3");
  EXPECT_EQ(field->Text(), "<Anna#123>");
}

TEST_F(Widgets, AFieldAppliesTheKeystrokesOfOneFrameInTheirOrder) {
  auto* field = Put<InputField>({0, 0, 300, 50});
  std::string submitted;
  field->OnSubmitted.Add({field, [&](const std::string& text) { submitted = text; }});
  Tap({150, 25});
  Keyboard::TellWritten("xy");
  Keyboard::Tell(Key::Backspace, /*down=*/true);
  Keyboard::Tell(Key::Backspace, /*down=*/true);
  Keyboard::TellWritten("TesterTwo");
  Press(Key::Enter);
  EXPECT_EQ(submitted, "TesterTwo");
}

TEST_F(Widgets, AFieldPastesOnceAlsoWithEnterInTheSameFrame) {
  auto* field = Put<InputField>({0, 0, 300, 50});
  PlatformServices::Current().clipboard->Set("kites");
  Tap({150, 25});
  Keyboard::Tell(Key::Ctrl, /*down=*/true);
  Keyboard::Tell(Key::V, /*down=*/true);
  Press(Key::Enter);
  EXPECT_EQ(field->Text(), "kites");
}

TEST_F(Widgets, AFieldKeepsWhatAnInputMethodStillComposes) {
  SceneObject* object =
      Build(R"({"rect": {"sizeDelta": [300, 50]}, "components": [{"type": "Touchable"},
      {"type": "InputField", "fields": {"label": "@Text"}}],
    "children": [{"name": "Text", "components": [{"type": "Label"}]}]})",
            {150, 25});
  auto* field = object->GetComponent<InputField>();
  auto* label = object->GetComponentInChildren<Label>();
  std::string submitted;
  field->OnSubmitted.Add({field, [&](const std::string& text) { submitted = text; }});
  const std::pair<const char*, std::function<void()>> endings[] = {
      {"a tap elsewhere", [&] { Tap({900, 900}); }},
      {"Enter, if the input method is too slow to take it", [&] { Press(Key::Enter); }},
      {"the page closes", [&] { object->SetActive(false); }}};
  for (const auto& [ending, end] : endings) {
    field->SetText("김");
    Tap({150, 25});
    TellComposed("그");
    Type("한");
    TellComposed("글");
    FrameLoop::Tick(0.02f);
    EXPECT_EQ(label->Text(), "김한글") << ending;
    EXPECT_EQ(field->Text(), "김한") << ending;
    end();
    EXPECT_EQ(field->Text(), "김한글") << ending;
    field->Select();
    FrameLoop::Tick(0.02f);
    EXPECT_EQ(label->Text(), "김한글") << ending << ": it is there only once";
  }
  EXPECT_EQ(submitted, "김한글");
}

TEST_F(Widgets, AFieldRefusesWhatItsOwnerRefuses) {
  const struct {
    const char *typed, *text, *why;
  } cases[] = {
      {"a1b2", "12", "letters are refused"},
      {"123456", "12345", "no more than the limit"},
      {"1😀2", "12", "one half of a character is none"},
      {"\t1\n", "1", "no signs that cannot be seen"}};
  for (auto& c : cases) {
    auto* field = Put<InputField>({0, 0, 300, 50});
    field->characterLimit = 5;
    field->Validate = [](const std::string&, int, char16_t unit) {
      return unit < u'a' || unit > 0xDC00 ? unit : char16_t(0);
    };
    field->Select();
    Type(c.typed);
    EXPECT_EQ(field->Text(), c.text) << c.why;
    DestroyImmediate(field->Owner());
  }
}

}  // namespace engine
