#pragma once
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/templates/AssetPreloader.h"

namespace lumaro {

// Copies templates and binds the copies to a container. The copies are created at once, injected when all services are
// bound, and destroyed with the container. A template must have been preloaded or ship with the app.
//   copies->Bind<RhythmGameHUD>(container, screens.RhythmGameHUD(), canvas.HudLayer());
class TemplateCopies final : public Object, public IDiDestroyedHandler {
 public:
  explicit TemplateCopies(DrovikAssetLoader& assetLoader, Ref<AssetPreloader> preloaded = nullptr)
      : assetLoader(&assetLoader), preloaded(std::move(preloaded)) {}

  template <class T>
  DiBindingChain<T> Bind(DiContainer& container, assets::EngineAsset* asset, const Ref<Transform>& parent = nullptr) {
    return container.Bind<T>().FromInstance(Make<T>(asset, parent));
  }
  template <class T>
  T* Make(assets::EngineAsset* asset, const Ref<Transform>& parent = nullptr) {
    const Ref<SceneObject> atHand = preloaded ? preloaded->GetAsset<SceneObject>(asset) : nullptr;
    Ref<T> original = atHand ? AsKind<T>(atHand.get()) : assetLoader->Load<T>(asset);
    if (!original)
      throw InvalidOperationError(
          Concat("No template of a ", ShortName(KeyOf<T>()), ": ", asset ? asset->id : "none is configured"));
    T* copy = engine::Instantiate(*original, parent);
    objects.push_back(copy->Owner());
    return copy;
  }

  void OnInjected() override {
    for (const Ref<SceneObject>& object : objects) injector->Inject(*object);
  }
  void OnDiDestroyed() override {
    for (const Ref<SceneObject>& object : objects)
      if (object) Destroy(object);
  }

 private:
  Inject<DiInjector> injector;
  Ref<DrovikAssetLoader> assetLoader;
  Ref<AssetPreloader> preloaded;
  std::vector<Ref<SceneObject>> objects;
};

}  // namespace lumaro
