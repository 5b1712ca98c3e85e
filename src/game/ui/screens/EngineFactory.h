#pragma once
#include <functional>

#include "game/app/contexts/DiEngineExtensions.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/ui/screens/ScreenLayer.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class GameCanvas;
class PrefabsScene;
struct SessionFinished_Event;

// Creates objects for a context. It injects the context's services and sets the parent: the context's object or a layer
// of the canvas. Each context has its own factory.
//   factory->InstantiateUIScreen<ShopScreen>(asset, ScreenLayer::Top, {this, &Menu::OnShop});
// For each request, a screen or dialog is passed to the callback once. It is null when the asset cannot be loaded, and
// when the context or the session has ended. The log contains the error.
class EngineFactory : public Object, public IDiDestroyedHandler {
 public:
  using ScreenCallback = Callback<UIScreen*>;

  bool Alive() const { return !destroyed; }
  void SetGameCanvas(GameCanvas* canvas);  // only called by the factory that created the canvas
  const Ref<RectTransform>& GetLayer(ScreenLayer layer) const;
  const Ref<RectTransform>& TransitionLayer() const;  // in front of the screens; for transitions
  const Ref<RectTransform>& TutorialLayer() const;    // in front of the transition layer

  // ---- Objects and copies of templates
  template <class T, class... A> Ref<T> Instantiate(A&&... arguments) {
    return container->Create<T>(std::forward<A>(arguments)...);
  }
  template <class T> T* AddComponent(SceneObject& object) {
    T* added = object.AddComponent<T>();
    container->Inject(*added);
    return added;
  }
  template <class T> T* AddComponentIfMissing(SceneObject* object) {
    T* present = object ? object->GetComponent<T>() : nullptr;
    return present || !object ? present : AddComponent<T>(*object);
  }
  SceneObject* InstantiateGameObject(const std::string& name, const Ref<Transform>& parent = nullptr);
  // Without a parent, the object is placed below the context. clearTransform resets its position, rotation and scale.
  void SetupTransform(Transform* transform, const Ref<Transform>& parent, bool clearTransform);
  SceneObject* InstantiateFromPrefab(const Ref<SceneObject>& prefab, const Ref<Transform>& parent = nullptr,
                                     bool clearTransform = false);
  template <class T> T* InstantiateFromPrefab(
      const Ref<T>& prefab, const Ref<Transform>& parent = nullptr, bool clearTransform = false) {
    if (!prefab) {
      ReportInvalidPrefab(KeyOf<T>());
      return nullptr;
    }
    return InstantiateFromPrefab(prefab->Owner(), parent, clearTransform)->template GetComponent<T>();
  }

  // ---- Assets. The factory loads each asset once and keeps it for the whole context. It is released after one
  // UnloadObject for each load.
  template <class T> void LoadAsync(const Ptr<EngineAsset>& asset, Callback<T*> callback);
  template <class T> Task<Ref<T>> Load(Ptr<EngineAsset> asset);
  // loads all assets at the same time; the result has the same order
  template <class T> Task<std::vector<Ref<T>>> Load(std::vector<Ptr<EngineAsset>> assets);
  void UnloadObject(const Ptr<EngineAsset>& asset);
  void UnloadObject(const EngineObject& loadedObject);

  // ---- Copies of templates in the asset catalogue
  template <class T> void InstantiateFromEngineAsset(
      const Ptr<EngineAsset>& asset, Callback<T*> onInstantiated, const Ref<Transform>& parent = nullptr,
      bool clearTransform = false);
  // Waits at least "delay" seconds. Until then, it calls onDelayUpdate in each frame with the elapsed share, up to 1.
  template <class T> Task<Ref<T>> InstantiateFromEngineAssetWithDelay(
      Ptr<EngineAsset> asset, Ref<Transform> parent, bool clearTransform, float delay,
      Callback<float> onDelayUpdate = {});

  // ---- Screens and dialogs. They are created hidden, and their initialisation has started.
  // Uses a template from the context's scene and calls onInstantiated at once. Returns false when the scene has no such
  // template, or when it was used before.
  virtual bool TryInstantiateScreenFromScenePrefab(
      const ComponentType& screenType, ScreenLayer layer, ScreenCallback onInstantiated);
  virtual void InstantiateUIScreen(const Ptr<EngineAsset>& asset, ScreenLayer layer, ScreenCallback onInstantiated);
  template <class T> void InstantiateUIScreen(
      const Ptr<EngineAsset>& asset, const Ref<RectTransform>& layer, Callback<T*> onInstantiated) {
    InstantiateScreen(asset, layer, KeyOf<T>(), Narrowed(onInstantiated));
  }
  // Creates a dialog in front of the screens. The input is locked while it loads, so that the player stays on the
  // screen.
  template <class T> void InstantiateUITopDialog(const Ptr<EngineAsset>& asset, Callback<T*> onInstantiated) {
    InstantiateScreen(asset, GetLayer(ScreenLayer::Top), KeyOf<T>(), Narrowed(onInstantiated), /*locksInput=*/true);
  }
  template <class T> T* InstantiateUIScreen(const Ref<T>& prefab, const Ref<RectTransform>& layer) {
    T* screen = InstantiateFromPrefab(prefab, layer);
    if (screen) PlaceOnCanvas(*screen);
    return screen;
  }
  template <class T> T* InstantiateUITransitionScreen(const Ref<T>& prefab) {
    return InstantiateUIScreen(prefab, TransitionLayer());
  }
  template <class T> void InstantiateUIDialog(const Ptr<EngineAsset>& asset, Callback<T*> onInstantiated) {
    InstantiateDialog(asset, KeyOf<T>(), Narrowed(onInstantiated));
  }
  // Creates a screen or dialog that is not in ContextScreens, because content names its template. The result is null
  // when it cannot be created.
  template <class T> Completion<Ref<T>> InstantiateOnDialogLayer(const Ptr<EngineAsset>& asset) {
    Completion<Ref<T>> made;
    InstantiateDialog(asset, KeyOf<UIScreen>(), [made](UIScreen* screen) mutable { made.Set(As<T>(screen)); });
    return made;
  }

  Task<> LoadSceneAsync(Ptr<EngineAsset> sceneAsset, LoadSceneMode mode, Callback<float> progressCallback = {},
                        Callback<Scene*> onSceneLoaded = {});

  void OnInjected() override;
  void OnDiDestroyed() override;

 protected:
  bool destroyed = false;

 private:
  // an asset and the callbacks that wait for it
  struct Holder {
    Ref<DrovikAssetObjectWrapper<EngineObject>> loaded;
    bool isLoading = true;
    int references = 0;
    Signal<EngineObject*> waiting;
  };
  // This is no Callback with the factory as its target, because it must also work while the context is destroyed.
  using Answer = std::function<void(UIScreen*)>;
  struct ScreenRequest;
  template <class T> static Answer Narrowed(Callback<T*> callback) {
    return [callback](UIScreen* screen) {
      if (callback) callback(As<T>(screen));
    };
  }

  void LoadObject(const Ptr<EngineAsset>& asset, const Callback<EngineObject*>& callback);
  template <class T> Completion<Ref<T>> BeginLoad(const Ptr<EngineAsset>& asset);
  void Release(std::string assetId);
  Task<> WaitForDelay(float delay, Callback<float> onDelayUpdate);
  void OnLoaded(const std::shared_ptr<Holder>& holder, const std::string& id,
                const ObjectLoadResult<DrovikAssetObjectWrapper<EngineObject>>& result);
  void InstantiateAsset(const Ptr<EngineAsset>& asset, TypeKey type, const Ref<Transform>& parent, bool clearTransform,
                        Callback<SceneObject*> onInstantiated);
  void InstantiateScreen(const Ptr<EngineAsset>& asset, const Ref<RectTransform>& layer, TypeKey type, Answer answer,
                         bool locksInput = false);
  void InstantiateDialog(const Ptr<EngineAsset>& asset, TypeKey type, Answer answer);
  std::shared_ptr<ScreenRequest> BeginRequest(Answer answer, bool locksInput);
  void FinishRequest(const std::shared_ptr<ScreenRequest>& request, UIScreen* screen);
  void End();
  void PlaceOnCanvas(UIScreen& screen);
  void PlaceDialog(UIDialog& dialog);
  void ReportInvalidPrefab(TypeKey type) const;
  void ReportOtherKind(const EngineAsset& asset, TypeKey wanted) const;

  Inject<DiContainer> container;
  Inject<DiInjector> injector;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<EventBus> eventBus{optional};
  Inject<Signal<SessionFinished_Event>> sessionFinished{optional};
  Inject<GameCanvas> boundCanvas{optional};
  Inject<PrefabsScene> prefabsScene{optional};
  Weak<GameCanvas> gameCanvas;
  std::vector<std::shared_ptr<ScreenRequest>> screenRequests;      // requests without an answer
  OrderedMap<std::string, std::shared_ptr<Holder>> loadedObjects;  // the keys are asset ids
};

template <class T>
void EngineFactory::LoadAsync(const Ptr<EngineAsset>& asset, Callback<T*> callback) {
  LoadObject(asset, {this, [this, asset, callback](EngineObject* object) {
                       const Ref<T> wanted = AsKind<T>(object);
                       if (object && !wanted) ReportOtherKind(*asset, KeyOf<T>());
                       callback(wanted.get());
                     }});
}

template <class T>
Completion<Ref<T>> EngineFactory::BeginLoad(const Ptr<EngineAsset>& asset) {
  Completion<Ref<T>> loaded;
  LoadAsync<T>(asset, {this, [loaded](T* object) mutable { loaded.Set(object); }});
  return loaded;
}

template <class T>
Task<Ref<T>> EngineFactory::Load(Ptr<EngineAsset> asset) {
  co_return co_await BeginLoad<T>(asset);
}

template <class T>
Task<std::vector<Ref<T>>> EngineFactory::Load(std::vector<Ptr<EngineAsset>> assets) {
  std::vector<Completion<Ref<T>>> loads;
  for (const Ptr<EngineAsset>& asset : assets) loads.push_back(BeginLoad<T>(asset));
  std::vector<Ref<T>> objects;
  for (Completion<Ref<T>>& load : loads) objects.push_back(co_await load);
  co_return objects;
}

template <class T>
Task<Ref<T>> EngineFactory::InstantiateFromEngineAssetWithDelay(
    Ptr<EngineAsset> asset, Ref<Transform> parent, bool clearTransform, float delay, Callback<float> onDelayUpdate) {
  Completion<Ref<T>> prefab = BeginLoad<T>(asset);
  co_await WaitForDelay(delay, onDelayUpdate);
  co_return InstantiateFromPrefab(co_await prefab, parent, clearTransform);
}

template <class T>
void EngineFactory::InstantiateFromEngineAsset(
    const Ptr<EngineAsset>& asset, Callback<T*> onInstantiated, const Ref<Transform>& parent, bool clearTransform) {
  InstantiateAsset(
      asset, KeyOf<T>(), parent, clearTransform,
      {this, [onInstantiated](SceneObject* made) {
         if constexpr (std::is_same_v<T, SceneObject>) onInstantiated(made);
         else onInstantiated(made ? made->template GetComponent<T>() : nullptr);
       }});
}

}  // namespace lumaro
