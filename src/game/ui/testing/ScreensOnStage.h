#pragma once
#include "engine/stage/Stage.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

// An EngineFactory for stages. It creates each screen from the template with the name of its class.
class ScreensOnStage final : public EngineFactory {
 public:
  static void BindTo(Stage& stage) {
    auto factory = New<ScreensOnStage>();
    factory->stage = &stage;
    stage.Services().Bind<EngineFactory>().FromInstance(factory);
    stage.Services().Bind<EventBus>();
    stage.Services().Bind<ICoroutineRunner>().From<TaskRunner>();
    stage.Services().Bind<ScreenManager>();
  }
  template <class T> static void Offer(Stage& stage) {
    DiContainer& services = stage.Services();
    services.Resolve<ScreenManager>()->AddScreen(
        {.EngineFactory = services.Resolve<EngineFactory>(), .Type = &ComponentTypeOf<T>()});
  }

  bool TryInstantiateScreenFromScenePrefab(const ComponentType& type, ScreenLayer, ScreenCallback done) override {
    auto* screen = stage->Show(Concat("Managed/", ShortName(type.key)))->GetComponent<UIScreen>();
    screen->OnLoaded();
    screen->Initialise();
    done(screen);
    return true;
  }

 private:
  Weak<Stage> stage;
};

}  // namespace lumaro
