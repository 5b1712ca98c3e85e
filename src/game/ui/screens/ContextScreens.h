#pragma once
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

class ScreenManager;

enum class ScreenCreationType { CreateWithContext, CreateOnDemand };
enum class ScreenPersistenceType {
  DestroyWhenContextDisabled,  // loaded again on the next request
  DestroyWhenContextDestroyed,
  NeverPersist  // a new one for each request, which destroys itself after its close
};

struct ScreenDefinition {
  Ref<lumaro::EngineFactory> EngineFactory{};
  const ComponentType* Type = nullptr;
  Ptr<EngineAsset> Asset{};  // none: its template lies in the context's scene
  ScreenLayer Layer = ScreenLayer::Top;
  int LayerIndex = 0;  // higher ones are drawn above lower ones
  ScreenCreationType CreationType = ScreenCreationType::CreateWithContext;
  ScreenPersistenceType PersistenceType = ScreenPersistenceType::DestroyWhenContextDestroyed;
};

// The screens that a context offers: where each comes from, where it lies, and how long it stays.
class ContextScreens : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;
  Task<> CloseAndDisableAllScreens();  // before the context goes to sleep
  void InitialiseScreensAgain();       // and when it wakes

  template <class T> void Define(ScreenDefinition definition) {
    definition.Type = &ComponentTypeOf<T>();
    AddScreenDefinition(std::move(definition));
  }
  // Defines a screen that is made at its first request. Without an asset, its template lies in the context's scene.
  // That can be had only once, so a screen that does not last as long as its context needs an asset.
  template <class T> void DefineOnDemand(
      ScreenLayer layer, int layerIndex, Ptr<EngineAsset> asset = {},
      ScreenPersistenceType persistence = ScreenPersistenceType::DestroyWhenContextDestroyed) {
    Define<T>({.Asset = std::move(asset),
               .Layer = layer,
               .LayerIndex = layerIndex,
               .CreationType = ScreenCreationType::CreateOnDemand,
               .PersistenceType = persistence});
  }

 protected:
  void AddScreenDefinition(ScreenDefinition definition);

 private:
  Inject<ScreenManager> screenManager;
  Inject<EngineFactory> engineFactory;
  std::vector<ScreenDefinition> screens;
  bool initialised = false;
};

}  // namespace lumaro
