#include "game/ui/loading/LoadingScreenController.h"

#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

// A loading screen whose transitions take two frames.
class SlowLoadingScreen final : public LoadingScreen {
 protected:
  Task<> TransitionIn() override {
    co_await NextFrame();
    co_await NextFrame();
  }
  Task<> TransitionOut() override {
    co_await NextFrame();
    co_await NextFrame();
  }
};

class ScreensForTests final : public LoadingScreenProvider {
 public:
  int Priority() const override { return 1; }
  bool CanShowLoadingScreenForType(LoadingScreenType) override { return true; }
  bool ShouldShowLoadingScreen(LoadingScreenType, const LoadingScreenDataProvider&) override { return true; }
  Task<> CreateLoadingScreenIfNecessary(
      LoadingScreenType type, Ref<EngineFactory>, Callback<LoadingScreen*> onComplete) override {
    if (!GetLoadingScreenForType(type)) {
      auto* screen = SceneObject::Create(std::string(EnumName(type)))->AddComponent<SlowLoadingScreen>();
      context->Inject(*screen);
      screen->Initialise();
      screen->OnLoaded();
      SetLoadingScreen(type, screen);
    }
    if (onComplete) onComplete(GetLoadingScreenForType(type));
    co_return;
  }
  DiContainer* context = nullptr;
};

class LoadingScreenControllerTest : public testing::Test {
 protected:
  void SetUp() override {
    Logger::Init({});
    context.Bind<EventBus>();
    context.Bind<ICoroutineRunner>().From<TaskRunner>();
    context.Bind<DrovikAssetLoader>().FromInstance(SceneObject::Create("loader")->AddComponent<DrovikAssetLoader>());
    context.Bind<EngineFactory>();
    context.Bind<LoadingScreenController>();
    context.Initialize();
    controller = context.Resolve<LoadingScreenController>();
    provider = context.Create<ScreensForTests>();
    provider->context = &context;
    controller->AddLoadingScreenProvider(provider);
  }
  Callback<> Note(const char* what) {
    return {controller, [this, what] { story += what; }};
  }
  std::string After(int frames) {
    for (int i = 0; i < frames; ++i) FrameLoop::Tick(0.1f);
    return std::exchange(story, "");
  }
  DiContainer context;
  LoadingScreenController* controller = nullptr;
  Ref<ScreensForTests> provider;
  std::string story;
};

TEST_F(LoadingScreenControllerTest, AHideWaitsForTheShowAndEachIsAnsweredOnce) {
  controller->Show(LoadingScreenType::Default, Note("shown "));
  controller->Show(LoadingScreenType::RhythmGame, Note("again "));
  controller->Hide(Note("hidden "));
  EXPECT_TRUE(controller->TransitioningIn());
  EXPECT_EQ(After(8), "shown again hidden ");
  EXPECT_FALSE(controller->Showing());
  // The first provider served both requests.
  EXPECT_FALSE(provider->GetLoadingScreenForType(LoadingScreenType::RhythmGame));
  controller->Hide(Note("nothing"));
  EXPECT_EQ(After(0), "nothing");
}

TEST_F(LoadingScreenControllerTest, AShowThatStillWaitsIsUndoneByAHide) {
  controller->Show(LoadingScreenType::Default);
  After(4);
  controller->Hide();
  controller->Show(LoadingScreenType::Default, Note("shown "));
  controller->Hide(Note("hidden "));
  EXPECT_EQ(After(8), "shown hidden ");
  EXPECT_FALSE(controller->Showing());
}

TEST_F(LoadingScreenControllerTest, AScreenThatIsForgottenWhileItShowsGoesWhenItIsHidden) {
  controller->Show(LoadingScreenType::Default);
  After(4);
  Ref<LoadingScreen> screen = controller->ActiveLoadingScreen();
  controller->RemoveAndDestroyLoadingScreen(LoadingScreenType::Default);
  After(1);
  EXPECT_TRUE(screen);
  controller->Hide();
  After(4);
  EXPECT_FALSE(screen);
}

// The session can end because of an error while something loads. Its loading screen is destroyed with it.
TEST_F(LoadingScreenControllerTest, ASessionThatEndsLeavesNoScreenBehind) {
  for (int framesShown : {1, 4}) {
    auto session = std::make_unique<DiContainer>(&context);
    session->Bind<ICoroutineRunner>().From<TaskRunner>();
    session->Initialize();
    provider->context = session.get();
    session->Resolve<ICoroutineRunner>()->StartCoroutine(controller->ShowCoroutine(LoadingScreenType::RhythmGame));
    After(framesShown);
    Ref<LoadingScreen> screen = controller->ActiveLoadingScreen();
    ASSERT_TRUE(screen);
    session->Resolve<ICoroutineRunner>()->StopAllCoroutines();
    controller->RemoveAndDestroyLoadingScreen(LoadingScreenType::RhythmGame);
    session.reset();

    controller->Hide(Note("hidden"));
    EXPECT_EQ(After(5), "hidden") << framesShown;
    EXPECT_FALSE(screen) << framesShown;
    EXPECT_FALSE(controller->Showing()) << framesShown;
  }
}

}  // namespace lumaro
