#include <gtest/gtest.h>

#include "core/logging/LogRing.h"
#include "engine/loop/FrameLoop.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/assets.h"

namespace lumaro {

class AtticScreen final : public UIScreen {};
class CellarScreen final : public UIScreen {};

class SlowFactory final : public EngineFactory {  // a factory that creates the screen when the test calls Deliver
 public:
  std::vector<std::pair<ScreenLayer, ScreenCallback>> asked;
  bool TryInstantiateScreenFromScenePrefab(const ComponentType&, ScreenLayer, ScreenCallback) override { return false; }
  void InstantiateUIScreen(const Ptr<EngineAsset>& asset, ScreenLayer layer, ScreenCallback done) override {
    asked.push_back({layer, done});
    templateAsked = asset->id;
  }
  std::string templateAsked;
  template <class T> T* Deliver() {
    T* screen = SceneObject::Create("screen")->AddComponent<T>();
    context->Inject(*screen);
    std::exchange(asked, {}).at(0).second(screen);
    return screen;
  }
  DiContainer* context = nullptr;
};

class ScreenManagerTest : public testing::Test {
 protected:
  void SetUp() override {
    context.Bind<EventBus>();
    context.Bind<ICoroutineRunner>().From<TaskRunner>();
    context.Bind<DrovikAssetLoader>().FromInstance(SceneObject::Create("loader")->AddComponent<DrovikAssetLoader>());
    context.Bind<SlowFactory>().And<EngineFactory>();
    context.Bind<ScreenManager>();
    context.Initialize();
    screens = context.Resolve<ScreenManager>();
    factory = context.Resolve<SlowFactory>();
    factory->context = &context;
    context.Resolve<EventBus>()->AddListener<BeginInteractionLock>(
        {screens, [this](BeginInteractionLock) { ++locks; }});
    context.Resolve<EventBus>()->AddListener<EndInteractionLock>({screens, [this](EndInteractionLock) { --locks; }});
  }
  template <class T> void Define(ScreenPersistenceType persistence) {
    screens->AddScreen(
        {factory, &ComponentTypeOf<T>(), asset, ScreenLayer::Top, 0, ScreenCreationType::CreateOnDemand, persistence});
  }
  template <class T> Callback<T*> Note() {
    return {screens, [this](T* screen) { got.push_back(screen); }};
  }

  Ptr<EngineAsset> asset = New<EngineAsset>();
  DiContainer context;
  ScreenManager* screens = nullptr;
  SlowFactory* factory = nullptr;
  int locks = 0;
  std::vector<UIScreen*> got;
};

TEST_F(ScreenManagerTest, AScreenIsLoadedOnceForAllWhoAsk) {
  Define<AtticScreen>(ScreenPersistenceType::DestroyWhenContextDestroyed);
  screens->RequestScreen<AtticScreen>(Note<AtticScreen>());
  screens->RequestScreen<AtticScreen>(Note<AtticScreen>());
  EXPECT_EQ(factory->asked.size(), 1u);
  EXPECT_EQ(locks, 2);
  AtticScreen* attic = factory->Deliver<AtticScreen>();
  // The screen exists, so this returns it at once and locks nothing.
  screens->RequestScreen<AtticScreen>(Note<AtticScreen>());
  EXPECT_EQ(got, (std::vector<UIScreen*>{attic, attic, attic}));
  EXPECT_EQ(locks, 0);
  DestroyImmediate(attic->Owner());
  screens->RequestScreen<AtticScreen>(Note<AtticScreen>());
  EXPECT_EQ(factory->asked.size(), 1u);
}

TEST_F(ScreenManagerTest, ATemplateWithoutAnAssetHasTheNameOfItsScreen) {
  asset = nullptr;
  Define<AtticScreen>(ScreenPersistenceType::NeverPersist);
  screens->RequestScreen<AtticScreen>(Note<AtticScreen>());
  EXPECT_EQ(factory->templateAsked, "AtticScreen");
  Logger::Init({});
  std::exchange(factory->asked, {}).at(0).second(nullptr);  // there is no such template either
  const LogEntry last = Logger::Ring()->GetLogLine(Logger::Ring()->GetLatestIndex());
  EXPECT_TRUE(last.message.starts_with("LoadScreen: asset is null for screen of type lumaro.AtticScreen."))
      << last.message;
}

TEST_F(ScreenManagerTest, WhoAsksIsAlwaysAnswered) {
  screens->RequestScreen<CellarScreen>(Note<CellarScreen>());  // has no definition
  Define<AtticScreen>(ScreenPersistenceType::NeverPersist);
  screens->RequestScreen<AtticScreen>(Note<AtticScreen>());
  Logger::Init({});
  factory->Deliver<CellarScreen>();  // the wrong template
  screens->RequestScreen<AtticScreen>(Note<AtticScreen>());
  screens->RemoveScreenConfig(ComponentTypeOf<AtticScreen>());  // while the screen is loading
  Ref<AtticScreen> late = factory->Deliver<AtticScreen>();
  EXPECT_EQ(got, (std::vector<UIScreen*>{nullptr, nullptr, late.get()}));
  EXPECT_EQ(locks, 0);
  FrameLoop::Tick(0.02f);
  EXPECT_FALSE(late);
}

}  // namespace lumaro
