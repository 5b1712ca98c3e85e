#include <gtest/gtest.h>

#include "engine/input/Fingers.h"
#include "engine/input/Keyboard.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Gui.h"

namespace engine {

class Tool final : public Component {
 public:
  std::function<void()> gui;
  void OnGui() override { gui(); }
  using Authored = Fields<Component>;
};

class GuiTest : public testing::Test {
 protected:
  GuiTest() { Gui::SwitchOn(); }
  static void Touch(Vec2 fromTopLeft) {
    const Vec2 at{fromTopLeft.x, static_cast<float>(Screen::Height()) - fromTopLeft.y};
    Fingers::Tell(0, /*down=*/true, at);
    FrameLoop::Tick(0.02f);
    Fingers::Tell(0, /*down=*/false, at);
    FrameLoop::Tick(0.02f);
    FrameLoop::Tick(0.02f);
  }
  Tool* tool = SceneObject::Create("tool")->AddComponent<Tool>();
};

TEST_F(GuiTest, WidgetsAnswerWhileTheyAreNamed) {
  int selected = -1, pressed = 0;
  Rect bar, button;
  tool->gui = [&] {
    const std::string texts[] = {"All", "Errors", "Search"};
    selected = Gui::Toolbar(selected, texts, Gui::DefaultSkin().button, {.maxWidth = 308, .height = 40});
    bar = Gui::LastRect();
    if (Gui::Button("Clear")) ++pressed;
    button = Gui::LastRect();
  };
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(bar, (Rect{0, 0, 308, 40}));
  EXPECT_GE(button.y, 40);
  Touch({150, 20});
  EXPECT_EQ(selected, 1);
  Touch(button.Center());
  EXPECT_EQ(pressed, 1);
}

TEST_F(GuiTest, AFieldThatHasTheFocusIsTypedIn) {
  std::string text = "a";
  bool focus = true;
  tool->gui = [&] {
    if (std::exchange(focus, false)) Gui::FocusField("search");
    text = Gui::TextField("search", text);
  };
  for (int i = 0; i < 3; ++i) FrameLoop::Tick(0.02f);
  Keyboard::Tell(Key::End, /*down=*/true);
  FrameLoop::Tick(0.02f);
  Keyboard::TellWritten("bç");
  for (int i = 0; i < 2; ++i) FrameLoop::Tick(0.02f);
  EXPECT_EQ(text, "abç");
}

TEST_F(GuiTest, AScrollViewKnowsItsEndAndAnErrorLeavesNothingOpen) {
  Vec2 position{0, 1e30f};
  bool fail = false;
  tool->gui = [&] {
    Gui::BeginScrollView(position, {.maxWidth = 200, .height = 100});
    for (int i = 0; i < 50; ++i) Gui::Label("line");
    if (fail) throw Error("sorry");
    Gui::EndScrollView();
  };
  for (int i = 0; i < 3; ++i) FrameLoop::Tick(0.02f);
  EXPECT_GT(position.y, 400);
  EXPECT_LT(position.y, 5000);
  fail = true;
  FrameLoop::Tick(0.02f);
  fail = false;
  FrameLoop::Tick(0.02f);
}

}  // namespace engine
