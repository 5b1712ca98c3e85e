#pragma once
#include "engine/scene/SceneManager.h"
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

// Turns rows of the asset catalogue into the objects that they stand for, whether they ship with the app or have to be
// fetched. It never throws for an asset that is missing: the result says what went wrong. Each result comes once, and
// not before the next frame.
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
  static inline Static<Callback<Ptr<EngineAsset>>> OnBeforeLoad;  // for developers: every load

  void OnCreated() override;
  void InitialiseWithoutDownload(const AssetLoaderSetup& setup);
  void SetCoroutineRunner(ICoroutineRunner* runner);  // of all loads
  void ApplyAssetsPatch(const assetspatch::AssetsPatchConfig& patchConfig);
  void RemoveAllRemoteData();
  lumaro::AssetBundleManager& AssetBundleManager() const { return *assetBundleManager; }
  DrovikAssetVariantManager& AssetVariantManager() const { return *assetVariantManager; }

  // The object itself: a template, a sprite, a text. Its bundle stays open; take a wrapper to have it closed again.
  void LoadAsync(Ptr<EngineAsset> asset, ResultCallback resultCallback);
  Task<> LoadAsyncCoroutine(Ptr<EngineAsset> asset, ResultCallback resultCallback);

  template <class T> void LoadObjectAsync(Ptr<EngineAsset> asset, WrapperCallback<T> resultCallback) {
    Start(LoadObjectAsyncCoroutine<T>(asset, resultCallback));
  }
  template <class T> Task<> LoadObjectAsyncCoroutine(Ptr<EngineAsset> asset, WrapperCallback<T> resultCallback);

  // A copy of a template in the active scene. Its bundle closes when the last copy goes.
  void InstantiateGameObjectAsync(Ptr<EngineAsset> asset, Callback<ObjectLoadResult<SceneObject>> resultCallback);
  Task<> InstantiateGameObjectAsyncCoroutine(
      Ptr<EngineAsset> asset, Callback<ObjectLoadResult<SceneObject>> resultCallback);
  template <class T> void InstantiateGameObjectAsync(
      Ptr<EngineAsset> asset, Callback<ObjectLoadResult<T>> resultCallback) {
    Start(InstantiateGameObjectAsyncCoroutine<T>(asset, resultCallback));
  }
  template <class T> Task<> InstantiateGameObjectAsyncCoroutine(
      Ptr<EngineAsset> asset, Callback<ObjectLoadResult<T>> resultCallback);

  // The scene is the active one when the result comes.
  void LoadSceneAsync(Ptr<EngineAsset> asset, LoadSceneMode loadSceneMode, Callback<SceneLoadResult> resultCallback,
                      Callback<float> progressCallback = {});
  Task<> LoadSceneAsyncCoroutine(Ptr<EngineAsset> asset, LoadSceneMode loadSceneMode,
                                 Callback<SceneLoadResult> resultCallback, Callback<float> progressCallback = {});

  // At once; only what ships with the app.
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
