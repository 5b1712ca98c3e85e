#pragma once
#include "core/injection/DiInjector.h"
#include "game/app/pooling/GameObjectPool.h"
#include "game/assets/DrovikAssetLoader.h"
#include "model/assets.h"

namespace lumaro {

class IVantorPoolingListener {
 public:
  virtual void OnVantorPoolInstanceCreated(PooledGameObject& pooledGameObject) = 0;

 protected:
  ~IVantorPoolingListener() = default;
};

// A pool of what the asset catalogue names. Templates are loaded before they are needed; each context has its own pool.
//   co_await pool->PrePoolCoroutine<Star>(set->star(), 5);   ...   Star* star = pool->TryGetC<Star>(set->star());
class VantorPooling final : public GameObjectPool, public IDiDestroyedHandler {
 public:
  template <class T> Task<> PrePoolCoroutine(Ptr<EngineAsset> asset, int amount);
  // None, with an error, for what was not loaded before.
  template <class T> T* TryGetC(const EngineAsset* asset, const Ref<Transform>& parent = nullptr,
                                bool worldPositionStays = false);

  void AddPoolingListener(IVantorPoolingListener* listener) {
    if (listener) vantorPoolingListeners.push_back(listener);
  }
  void RemovePoolingListener(IVantorPoolingListener* listener);

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void OnCreated(PooledGameObject* instance);

  Inject<DiInjector> injector;
  Inject<DrovikAssetLoader> drovikAssetLoader;
  std::vector<Weak<IVantorPoolingListener>> vantorPoolingListeners;
  // components, by the id in the catalogue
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
                  if (loaded.IsError() || !loaded.Object->Object())
                    return Logger::WarnCh(
                        "Pooling", Concat("Cannot pool ", asset->name, " (", asset->id, "): ", loaded.Error));
                  loadedAssets[asset->id] = loaded.Object;
                }});
  if (auto loaded = loadedAssets.find(asset->id); loaded != loadedAssets.end())
    PrePool(As<Component>(loaded->second->BaseObject())->Owner().get(), amount);
}

template <class T>
T* VantorPooling::TryGetC(const EngineAsset* asset, const Ref<Transform>& parent, bool worldPositionStays) {
  auto loaded = asset ? loadedAssets.find(asset->id) : loadedAssets.end();
  if (loaded == loadedAssets.end()) {
    Logger::WarnCh("Pooling", Concat("TryGetC<T> Can't pull asset from pool as it hasn't been PrePooled - id:",
                                     asset ? asset->id : "", ", name:", asset ? asset->name : ""));
    return nullptr;
  }
  SceneObject* instance = TryGet(As<Component>(loaded->second->BaseObject())->Owner(), parent, worldPositionStays);
  return instance ? instance->GetComponent<T>() : nullptr;
}

}  // namespace lumaro
