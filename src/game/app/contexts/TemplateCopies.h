#pragma once
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/assets/DrovikAssetLoader.h"

namespace lumaro {

// Copies of templates that serve a container: made at once, injected when everything is bound, and ended with the container
// wherever in the scene they are.
//   copies->Bind<RhythmGameHUD>(container, screens.RhythmGameHUD(), canvas.HudLayer());
class TemplateCopies final : public Object, public IDiDestroyedHandler {
 public:
  explicit TemplateCopies(DrovikAssetLoader& assetLoader) : assetLoader(&assetLoader) {}

  template <class T>
  DiBindingChain<T> Bind(DiContainer& container, assets::EngineAsset* asset, const Ref<Transform>& parent = nullptr) {
    return container.Bind<T>().FromInstance(Make<T>(asset, parent));
  }
  template <class T>
  T* Make(assets::EngineAsset* asset, const Ref<Transform>& parent = nullptr) {
    Ref<T> original = assetLoader->Load<T>(asset);
    if (!original) throw InvalidOperationError(Concat("No template of a ", ShortName(KeyOf<T>()), ": ", asset ? asset->id : "none is configured"));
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
  std::vector<Ref<SceneObject>> objects;
};

}  // namespace lumaro
