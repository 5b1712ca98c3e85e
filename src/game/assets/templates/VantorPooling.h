#pragma once
#include "core/callbacks/Listeners.h"
#include "core/injection/DiInjector.h"
#include "game/app/pooling/GameObjectPool.h"
#include "game/assets/DrovikAssetLoader.h"
#include "model/assets.h"

namespace lumaro {

class DiContext;

class IVantorPoolingListener {
 public:
  virtual void OnVantorPoolInstanceCreated(PooledGameObject& pooledGameObject) = 0;

 protected:
  ~IVantorPoolingListener() = default;
};

// A pool of copies of the templates in the asset catalogue. Templates are loaded and copied before they are needed.
// Every copy is injected. Each context has its own pool.
//   co_await pool->PrePoolCoroutine<Star>(set->star(), 5);   ...   Star* star = pool->TryGetC<Star>(set->star());
class VantorPooling final : public GameObjectPool, public IDiDestroyedHandler {
 public:
  using GameObjectPool::PrePool;
  using GameObjectPool::TryGet;

  // T is a component of the template, or SceneObject for the whole object. Use the same T for TryGetC.
  template <class T = SceneObject> Task<> PrePoolCoroutine(Ptr<EngineAsset> asset, int amount);
  template <class T> void PrePool(const Ptr<EngineAsset>& asset, int amount) {
    coroutineRunner->StartCoroutine(PrePoolCoroutine<T>(asset, amount));
  }
  // Returns null and logs an error when PrePool was not called for this asset with the same kind of T.
  template <class T> T* TryGetC(const EngineAsset* asset, const Ref<Transform>& parent = nullptr,
                                bool worldPositionStays = false);
  SceneObject* TryGet(const EngineAsset* asset, const Ref<Transform>& parent = nullptr,
                      bool worldPositionStays = false);

  void AddPoolingListener(IVantorPoolingListener* listener) { vantorPoolingListeners.Add(listener); }
  void RemovePoolingListener(IVantorPoolingListener* listener) { vantorPoolingListeners.Remove(listener); }

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void KeepUnusedCopiesIn(DiContext& context);
  void OnCreated(PooledGameObject* instance);
  void Keep(const EngineAsset& asset, const Ref<iEngineAssetObjectWrapper>& loaded, const std::string& error);
  void MakeCopies(const EngineAsset& asset, int amount);
  Ref<EngineObject> FindTemplate(const EngineAsset* asset, const char* caller) const;
  SceneObject* TryGetByComponent(const EngineAsset* asset, TypeKey component, const Ref<Transform>& parent,
                                 bool worldPositionStays);

  Inject<DiContainer> diContainer;
  Inject<DiInjector> injector;
  Inject<DrovikAssetLoader> drovikAssetLoader;
  Inject<ICoroutineRunner> coroutineRunner{optional};  // only PrePool needs it
  Listeners<IVantorPoolingListener> vantorPoolingListeners;
  // The key is the id in the asset catalogue. Each wrapper contains a component or a scene object.
  std::unordered_map<std::string, Ref<iEngineAssetObjectWrapper>> loadedAssets;
};

template <class T>
Task<> VantorPooling::PrePoolCoroutine(Ptr<EngineAsset> asset, int amount) {
  if (!asset) {
    Logger::WarnCh("Pooling", "Trying to pool a null asset");
    co_return;
  }
  if (!loadedAssets.contains(asset->id))
    co_await drovikAssetLoader->LoadObjectAsyncCoroutine<T>(
        asset, {this, [this, asset](ObjectLoadResult<DrovikAssetObjectWrapper<T>> loaded) {
                  Keep(*asset, loaded.Object, loaded.Error);
                }});
  MakeCopies(*asset, amount);
}

template <class T>
T* VantorPooling::TryGetC(const EngineAsset* asset, const Ref<Transform>& parent, bool worldPositionStays) {
  SceneObject* instance = TryGetByComponent(asset, KeyOf<T>(), parent, worldPositionStays);
  return instance ? instance->GetComponent<T>() : nullptr;
}

}  // namespace lumaro
