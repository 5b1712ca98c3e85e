#pragma once
#include "engine/assets/SceneManager.h"
#include "game/assets/AssetKind.h"
#include "game/assets/DrovikAssetObjectWrapper.h"
#include "model/assetspatch.fwd.h"

namespace lumaro {

class AssetBundleManager;
class DrovikAssetVariantManager;
struct AssetLoaderSetup;
using assets::EngineAsset;  // a row of the asset catalogue

template <class T>
struct ObjectLoadResult {
  Ref<T> Object;
  std::string Error;
  bool IsError() const { return !Error.empty(); }
};

struct SceneLoadResult {
  Ref<engine::Scene> Scene;
  std::string Error;
  bool IsError() const { return !Error.empty(); }
};

// Loads the assets that the asset catalogue lists. It downloads their bundles if necessary. If an asset is missing, no
// error is thrown; the result has an error text. Each callback is called once, in the next frame at the earliest.
//   assetLoader->LoadObjectAsync<TextAsset>(song.audioAsset(), {this, &Player::OnLoaded});
class DrovikAssetLoader : public Component {
 public:
  static constexpr auto MANAGED_RES_PATH = "Managed/";
  static constexpr auto LOADERROR_NULLENGINEASSET = "Null Engine Asset";
  static constexpr auto LOADERROR_ASSETNOTDROVIKASSET = "Loaded Asset was not a DrovikAsset";
  static constexpr auto LOADERROR_LOADEDOBJECTNOTGAMEOBJECT = "Loaded Object could was not a GameObject";
  static constexpr auto LOADERROR_COMPONENTNOTFOUNDONINSTANTIATEDOBJECT = "Component not found on instantiated object";

  using ResultCallback = Callback<ObjectLoadResult<EngineObject>>;
  template <class T> using WrapperCallback = Callback<ObjectLoadResult<DrovikAssetObjectWrapper<T>>>;
  static inline Static<Callback<Ptr<EngineAsset>>> OnBeforeLoad;  // for developers: called before every load

  void OnCreated() override;
  void InitialiseWithoutDownload(const AssetLoaderSetup& setup);
  void SetCoroutineRunner(ICoroutineRunner* runner);  // the runner for the tasks of all loads
  void ApplyAssetsPatch(const assetspatch::AssetsPatchConfig& patchConfig);
  void RemoveAllRemoteData();
  lumaro::AssetBundleManager& AssetBundleManager() const { return *assetBundleManager; }
  DrovikAssetVariantManager& AssetVariantManager() const { return *assetVariantManager; }

  // Loads the object itself, such as a template, a sprite or a text. Its bundle stays open. With the wrapper that
  // LoadObjectAsync returns, the bundle can be closed again.
  void LoadAsync(Ptr<EngineAsset> asset, ResultCallback resultCallback);
  Task<> LoadAsyncCoroutine(Ptr<EngineAsset> asset, ResultCallback resultCallback);

  template <class T> void LoadObjectAsync(Ptr<EngineAsset> asset, WrapperCallback<T> resultCallback) {
    Start(LoadObjectAsyncCoroutine<T>(asset, resultCallback));
  }
  template <class T> Task<> LoadObjectAsyncCoroutine(Ptr<EngineAsset> asset, WrapperCallback<T> resultCallback);

  // Copies a template into the active scene. The bundle closes when the last copy is destroyed.
  void InstantiateGameObjectAsync(Ptr<EngineAsset> asset, Callback<ObjectLoadResult<SceneObject>> resultCallback);
  Task<> InstantiateGameObjectAsyncCoroutine(
      Ptr<EngineAsset> asset, Callback<ObjectLoadResult<SceneObject>> resultCallback);
  template <class T> void InstantiateGameObjectAsync(
      Ptr<EngineAsset> asset, Callback<ObjectLoadResult<T>> resultCallback) {
    Start(InstantiateGameObjectAsyncCoroutine<T>(asset, resultCallback));
  }
  template <class T> Task<> InstantiateGameObjectAsyncCoroutine(
      Ptr<EngineAsset> asset, Callback<ObjectLoadResult<T>> resultCallback);

  // The loaded scene is already the active scene when the callback is called.
  void LoadSceneAsync(Ptr<EngineAsset> asset, LoadSceneMode loadSceneMode, Callback<SceneLoadResult> resultCallback,
                      Callback<float> progressCallback = {});
  Task<> LoadSceneAsyncCoroutine(Ptr<EngineAsset> asset, LoadSceneMode loadSceneMode,
                                 Callback<SceneLoadResult> resultCallback, Callback<float> progressCallback = {});

  // Loads an asset at once. This only works for assets that ship with the app.
  Ref<EngineObject> Load(Ptr<EngineAsset> asset);
  template <class T> Ref<T> Load(Ptr<EngineAsset> asset) { return AsKind<T>(Load(std::move(asset))); }

  using Authored = Fields<Component>;

 private:
  TaskHandle Start(Task<> task);
  Task<ObjectLoadResult<EngineObject>> LoadAsset(Ptr<EngineAsset> asset);
  Task<ObjectLoadResult<SceneObject>> InstantiateAsset(Ptr<EngineAsset> asset);

  Ref<lumaro::AssetBundleManager> assetBundleManager;
  Ref<DrovikAssetVariantManager> assetVariantManager;
};

template <class T>
Task<> DrovikAssetLoader::LoadObjectAsyncCoroutine(Ptr<EngineAsset> asset, WrapperCallback<T> resultCallback) {
  ObjectLoadResult<EngineObject> loaded = co_await LoadAsset(asset);
  ObjectLoadResult<DrovikAssetObjectWrapper<T>> wrapped;
  wrapped.Error = loaded.Error;
  if (!loaded.IsError())
    wrapped.Object = New<DrovikAssetObjectWrapper<T>>(AsKind<T>(loaded.Object), asset, assetBundleManager);
  if (resultCallback.CanBeCalled()) resultCallback(wrapped);
  else if (wrapped.Object) wrapped.Object->Dispose();
}

template <class T>
Task<> DrovikAssetLoader::InstantiateGameObjectAsyncCoroutine(
    Ptr<EngineAsset> asset, Callback<ObjectLoadResult<T>> resultCallback) {
  ObjectLoadResult<SceneObject> made = co_await InstantiateAsset(asset);
  ObjectLoadResult<T> result;
  result.Error = made.Error;
  if (made.Object) result.Object = made.Object->template GetComponent<T>();
  if (made.Object && !result.Object) result.Error = LOADERROR_COMPONENTNOTFOUNDONINSTANTIATEDOBJECT;
  if (resultCallback) resultCallback(result);
}

}  // namespace lumaro
