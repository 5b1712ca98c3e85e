#pragma once
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

class ScreenManager;

enum class ScreenCreationType { CreateWithContext, CreateOnDemand };
enum class ScreenPersistenceType {
  DestroyWhenContextDisabled,  // loaded again on the next request
  DestroyWhenContextDestroyed,
  NeverPersist  // each request creates a new screen, which is destroyed when it closes
};

struct ScreenDefinition {
  Ref<lumaro::EngineFactory> EngineFactory{};
  const ComponentType* Type = nullptr;
  Ptr<EngineAsset> Asset{};  // null: see DefineOnDemand
  ScreenLayer Layer = ScreenLayer::Top;
  int LayerIndex = 0;  // screens with a higher index are in front
  ScreenCreationType CreationType = ScreenCreationType::CreateWithContext;
  ScreenPersistenceType PersistenceType = ScreenPersistenceType::DestroyWhenContextDestroyed;
};

// Defines the screens of a context: their template, their layer and their lifetime.
class ContextScreens : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;
  Task<> CloseAndDisableAllScreens();  // called before the context is disabled
  void InitialiseScreensAgain();       // called when the context is enabled again

  template <class T> void Define(ScreenDefinition definition) {
    definition.Type = &ComponentTypeOf<T>();
    AddScreenDefinition(std::move(definition));
  }
  // Defines a screen that is created on the first request. Without an asset, its template is the one in the context's
  // scene, which can be used only once, or else `Managed/<name of the class>`.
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
