#include <gtest/gtest.h>

#include "core/logging/LogRing.h"
#include "engine/loop/FrameLoop.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class SlowScreen final : public UIScreen {  // its transitions take one frame
 public:
  using Authored = Fields<UIScreen>;
  using UIScreen::RunToTheEnd, UIScreen::RunWhileOpen;
  Task<> Work(std::string name) {
    const InteractionLock lock(*eventBus, name);
    for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
  }

 protected:
  Task<> TransitionIn() override { co_await NextFrame(); }
  Task<> TransitionOut() override { co_await NextFrame(); }
};

class UIScreenTest : public testing::Test {
 protected:
  void SetUp() override {
    context.Bind<EventBus>();
    context.Bind<ICoroutineRunner>().From<TaskRunner>();
    context.Initialize();
    context.Resolve<EventBus>()->AddListener<BeginInteractionLock>([](BeginInteractionLock lock) {
      Say("+" + lock.OptionalId);
    });
    context.Resolve<EventBus>()->AddListener<EndInteractionLock>([](EndInteractionLock lock) {
      Say("-" + lock.OptionalId);
    });
    Logger::Init({});
    screen = SceneObject::Create("shop")->AddComponent<SlowScreen>();
    context.Inject(*screen);
    screen->OnLoaded();
    screen->OnScreenEnter.Add([](UIScreen* s) { Say("enter:" + std::string(EnumName(s->State()))); });
    screen->OnScreenClose.Add([](UIScreen* s) { Say("close:" + std::string(EnumName(s->State()))); });
    screen->OnScreenTransitionBegin.Add([](UIScreen*) { Say("begin"); });
    screen->OnScreenTransitionEnd.Add([](UIScreen*) { Say("end"); });
    Told();
  }

  static void Say(const std::string& what) { story += (story.empty() ? "" : ", ") + what; }
  static std::string Told() { return std::exchange(story, ""); }
  static std::string Frame() {
    FrameLoop::Tick(0.02f);
    return Told();
  }
  static inline std::string story;
  DiContainer context;
  Ref<SlowScreen> screen;
};

TEST_F(UIScreenTest, OpensWhenItIsReadyAndClosesOnce) {
  screen->Enter([] { Say("open"); });
  EXPECT_EQ(Frame(), "+ScreenInitialising");
  screen->Initialise();
  EXPECT_EQ(Frame(), "-ScreenInitialising, enter:TransitioningIn, begin");
  screen->Close([] { Say("never"); });
  EXPECT_EQ(Told(), "");
  EXPECT_EQ(Logger::Ring()->GetLogLine(Logger::Ring()->GetLatestIndex()).message,
            "Trying to Close screen  shop  whilst in invalid state  TransitioningIn");
  EXPECT_EQ(Frame(), "open, end");
  EXPECT_TRUE(screen->ActiveInHierarchy());

  screen->Close([] { Say("closed"); });
  screen->Close([] { Say("never"); });
  EXPECT_EQ(Told(), "close:TransitioningOut, begin");
  EXPECT_EQ(Frame(), "end, closed");
  EXPECT_FALSE(screen->ActiveInHierarchy());
  screen->Close([] { Say("closed at once"); });
  EXPECT_EQ(Told(), "closed at once");
}

TEST_F(UIScreenTest, ATaskEndsWhenTheScreenBeginsToCloseUnlessItMustRunToTheEnd) {
  screen->Initialise();
  screen->RunWhileOpen(screen->Work("animation before the screen opens"));
  EXPECT_EQ(Told(), "");
  screen->Enter();
  Frame();
  Told();
  screen->RunWhileOpen(screen->Work("animation"));
  screen->RunToTheEnd(screen->Work("payment"));
  EXPECT_EQ(Told(), "+animation, +payment");
  screen->Close();
  EXPECT_EQ(Told(), "-animation, close:TransitioningOut, begin");
  EXPECT_EQ(Frame(), "end");
  Frame();
  EXPECT_EQ(Frame(), "-payment");
}

TEST_F(UIScreenTest, AScreenForOneUseIsGoneAfterItsCloseHasRunToTheEnd) {
  screen->SetDestroyOnTransitionOut(true);
  screen->Initialise();
  screen->Enter();
  Frame();
  Told();
  screen->Close([] { Say("closed"); });
  EXPECT_EQ(Frame(), "close:TransitioningOut, begin, end, closed");
  EXPECT_FALSE(screen);
}

}  // namespace lumaro
