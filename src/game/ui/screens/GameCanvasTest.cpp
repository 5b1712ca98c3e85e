#include "game/ui/screens/GameCanvas.h"

#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "game/ui/layout/SafeRegions.h"

namespace lumaro {

class PlainScreen final : public UIScreen {};
class PlainDialog final : public UIDialog {};

class GameCanvasTest : public testing::Test {
 protected:
  void SetUp() override {
    Screen::Tell({.width = 1080, .height = 1920});
    context.Bind<EventBus>();
    context.Bind<ICoroutineRunner>().From<TaskRunner>();
    context.Initialize();
    SceneObject* object = SceneObject::Create("canvas");
    scaler = object->AddComponent<CanvasScaler>();
    canvas = object->AddComponent<GameCanvas>();
    context.Inject(*canvas);
    FrameLoop::Tick(0.02f);
  }
  PlainScreen* AddScreen(const Ref<RectTransform>& layer) {
    auto* screen = SceneObject::Create("screen", layer)->AddComponent<PlainScreen>();
    context.Inject(*screen);
    canvas->AddScreen(screen);
    screen->Initialise();
    screen->Enter();
    return screen;
  }
  DiContainer context;
  Ref<GameCanvas> canvas;
  Ref<CanvasScaler> scaler;
};

TEST_F(GameCanvasTest, DrawsLayersInTheirOrder) {
  std::vector<std::string> names;
  for (Transform* layer : canvas->BottomLayer()->Parent()->Children()) names.push_back(layer->Name());
  EXPECT_EQ(names, (std::vector<std::string>{
                       "Bottom", "Huds", "Top", "Dialogs", "FlyingElements", "Debug", "Transition", "Tutorial"}));
}

TEST_F(GameCanvasTest, KeepsContentClearOfNotches) {
  for (float notch : {40.0f, 96.0f}) {  // the offsets are at least 2 % at the bottom and 5 % at the top
    Screen::Tell({.width = 1080, .height = 1920, .insets = {0, 38.4f, 0, notch}});
    for (int frame = 0; frame < 2; ++frame) FrameLoop::Tick(0.02f);
  }
  EXPECT_EQ(scaler->referenceResolution, Vec2(1080, 1920 + 134));
  EXPECT_GT(canvas->HudLayer()->OffsetMin().y, 0);
  EXPECT_LT(canvas->HudLayer()->OffsetMax().y, 0);
  EXPECT_EQ(canvas->TransitionLayer()->OffsetMax().y, 0);  // this layer covers the whole screen
}

TEST_F(GameCanvasTest, ADialogThatWasOpenedTwiceIsClosedAtOnce) {
  auto* dialog = SceneObject::Create("dialog", canvas->DialogLayer())->AddComponent<PlainDialog>();
  context.Inject(*dialog);
  canvas->AddDialog(dialog);
  dialog->Initialise();
  for (int time = 0; time < 2; ++time) {
    dialog->Enter();
    FrameLoop::Tick(0.02f);
  }
  EXPECT_TRUE(canvas->ShowingDialogs());
  dialog->Close();
  EXPECT_FALSE(canvas->ShowingDialogs());
  dialog->Enter();
  EXPECT_FALSE(canvas->ShowingDialogs()) << "a dialog that is closing does not open";
}

TEST_F(GameCanvasTest, ARestartLeavesOnlyTheLoadingScreen) {
  Ref<PlainScreen> menu = AddScreen(canvas->TopLayer()), loading = AddScreen(canvas->TransitionLayer());
  const Ref<SceneObject> unfinished = SceneObject::Create("Unfinished", canvas->DialogLayer());
  EXPECT_TRUE(canvas->IsScreenShowing<PlainScreen>());
  canvas->DestroyAllForRestart();
  FrameLoop::Tick(0.02f);
  EXPECT_FALSE(menu);
  EXPECT_FALSE(unfinished) << "an error has ended the set-up of this dialog";
  EXPECT_TRUE(loading);
  EXPECT_TRUE(canvas->IsScreenShowing<PlainScreen>());
}

}  // namespace lumaro
