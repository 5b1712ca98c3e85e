#include "game/assets/DrovikAssetLoader.h"

#include "engine/assets/Resources.h"
#include "game/assets/DrovikAsset.h"
#include "game/assets/DrovikAssetReference.h"
#include "game/assets/DrovikAssetVariantManager.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/ExternalAssetLoading.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/assets/bundles/AssetBundleUtils.h"

namespace lumaro {

void DrovikAssetLoader::OnCreated() {
  DrovikAsset::RegisterReader();
  assetBundleManager = Owner()->AddComponent<lumaro::AssetBundleManager>();
  assetVariantManager = New<DrovikAssetVariantManager>();
}

void DrovikAssetLoader::InitialiseWithoutDownload(const AssetLoaderSetup& setup) {
  assetBundleManager->InitialiseWithoutDownload(setup);
  assetVariantManager->Initialise(setup.AssetsConfigHandle);
}

void DrovikAssetLoader::SetCoroutineRunner(ICoroutineRunner* runner) { assetBundleManager->SetCoroutineRunner(runner); }
TaskHandle DrovikAssetLoader::Start(Task<> task) { return assetBundleManager->Start(std::move(task)); }
void DrovikAssetLoader::ApplyAssetsPatch(const assetspatch::AssetsPatchConfig& patchConfig) {
  assetBundleManager->ApplyAssetsPatch(patchConfig);
}
void DrovikAssetLoader::RemoveAllRemoteData() { assetBundleManager->RemoveAllRemoteData(); }

static bool IsInOpenableBundle(const assets::EngineAsset& asset) {
  return asset.bundle() && AssetBundleManager::AreAssetBundlesEnabled();
}

// A resource below Managed/ is either the asset itself or a DrovikAsset that creates it.
static Ref<EngineObject> ObjectOf(const Ref<EngineObject>& resource) {
  auto* record = As<DrovikAsset>(resource);
  return record ? record->Load() : resource;
}

Task<ObjectLoadResult<EngineObject>> DrovikAssetLoader::LoadAsset(Ptr<assets::EngineAsset> asset) {
  ObjectLoadResult<EngineObject> result;
  assetVariantManager->TryReplaceAssetWithVariant(asset);
  if (!asset) {
    co_await NextFrame();
    result.Error = LOADERROR_NULLENGINEASSET;
    co_return result;
  }
  if (*OnBeforeLoad) (*OnBeforeLoad)(asset);
  if (IsInOpenableBundle(*asset)) {
    LoadFromAssetBundleResult<EngineObject> loaded = co_await assetBundleManager->LoadAssetCoroutine(asset);
    result.Object = loaded.LoadedThing;
    result.Error = loaded.Error;
    co_return result;
  }
  if (const auto& external = *ExternalAssetLoading::LoadAssetExternally) result.Object = external(asset);
  if (result.Object) {
    co_await NextFrame();
    co_return result;
  }
  Ref<AssetLoad<EngineObject>> load = co_await Resources::LoadAsync(MANAGED_RES_PATH + asset->id);
  result.Object = ObjectOf(load->asset);
  if (!result.Object) result.Error = LOADERROR_ASSETNOTDROVIKASSET;
  co_return result;
}

Task<> DrovikAssetLoader::LoadAsyncCoroutine(Ptr<assets::EngineAsset> asset, ResultCallback resultCallback) {
  ObjectLoadResult<EngineObject> result = co_await LoadAsset(asset);
  if (resultCallback) resultCallback(result);
}

void DrovikAssetLoader::LoadAsync(Ptr<assets::EngineAsset> asset, ResultCallback resultCallback) {
  Start(LoadAsyncCoroutine(std::move(asset), std::move(resultCallback)));
}

Task<ObjectLoadResult<SceneObject>> DrovikAssetLoader::InstantiateAsset(Ptr<assets::EngineAsset> asset) {
  ObjectLoadResult<EngineObject> loaded = co_await LoadAsset(asset);
  ObjectLoadResult<SceneObject> result;
  result.Error = loaded.Error;
  if (loaded.IsError()) co_return result;
  auto* original = As<SceneObject>(loaded.Object);
  if (!original) {
    result.Error = LOADERROR_LOADEDOBJECTNOTGAMEOBJECT;
    assetBundleManager->RemoveAssetBundleReference(*asset);
    co_return result;
  }
  result.Object = engine::Instantiate(*original);
  result.Object->AddComponent<DrovikAssetReference>()->Setup(asset, assetBundleManager.get());
  co_return result;
}

Task<> DrovikAssetLoader::InstantiateGameObjectAsyncCoroutine(
    Ptr<assets::EngineAsset> asset, Callback<ObjectLoadResult<SceneObject>> resultCallback) {
  ObjectLoadResult<SceneObject> result = co_await InstantiateAsset(asset);
  if (resultCallback) resultCallback(result);
}

void DrovikAssetLoader::InstantiateGameObjectAsync(
    Ptr<assets::EngineAsset> asset, Callback<ObjectLoadResult<SceneObject>> resultCallback) {
  Start(InstantiateGameObjectAsyncCoroutine(std::move(asset), std::move(resultCallback)));
}

static Task<> LoadShippedScene(std::string name, LoadSceneMode loadSceneMode, Callback<float> progressCallback) {
  Ref<SceneLoad> load = SceneManager::LoadSceneAsync(name, loadSceneMode);
  while (!load->Done()) {
    if (progressCallback) progressCallback(load->Progress());
    co_await NextFrame();
  }
  if (progressCallback) progressCallback(1);
}

Task<> DrovikAssetLoader::LoadSceneAsyncCoroutine(
    Ptr<assets::EngineAsset> asset, LoadSceneMode loadSceneMode, Callback<SceneLoadResult> resultCallback,
    Callback<float> progressCallback) {
  SceneLoadResult result;
  assetVariantManager->TryReplaceAssetWithVariant(asset);
  if (!asset) {
    co_await NextFrame();
    result.Error = LOADERROR_NULLENGINEASSET;
  } else if (IsInOpenableBundle(*asset)) {
    LoadFromAssetBundleResult<engine::Scene> loaded =
        co_await assetBundleManager->LoadSceneCoroutine(asset, loadSceneMode);
    result = {loaded.LoadedThing, loaded.Error};
  } else {
    const std::string name = EngineAssetExtensions::GetSceneName(asset.get());
    if (const auto& external = *ExternalAssetLoading::LoadSceneExternally) co_await external(asset, loadSceneMode);
    else co_await LoadShippedScene(name, loadSceneMode, progressCallback);
    result.Scene = SceneManager::SceneByName(name);
    if (!result.Scene) result.Error = Concat("Loading local scene returned invalid:  ", name);
  }
  if (result.Scene) {
    SceneManager::SetActiveScene(*result.Scene);
    // destroyed with the scene
    SceneObject* reference = SceneObject::Create(Concat(result.Scene->Name(), " scene EngineAssetRef"));
    reference->AddComponent<DrovikAssetReference>()->Setup(asset, assetBundleManager.get());
  }
  if (resultCallback) resultCallback(result);
}

void DrovikAssetLoader::LoadSceneAsync(Ptr<assets::EngineAsset> asset, LoadSceneMode loadSceneMode,
                                       Callback<SceneLoadResult> resultCallback, Callback<float> progressCallback) {
  Start(
      LoadSceneAsyncCoroutine(std::move(asset), loadSceneMode, std::move(resultCallback), std::move(progressCallback)));
}

Ref<EngineObject> DrovikAssetLoader::Load(Ptr<assets::EngineAsset> asset) {
  assetVariantManager->TryReplaceAssetWithVariant(asset);
  if (!asset) return nullptr;
  if (asset->bundle()) {
    Logger::ErrorCh(AssetBundleUtils::LOG_CHANNEL, 0, "Cannot load asset from AssetBundle with Non-Async Load method");
    return nullptr;
  }
  if (*OnBeforeLoad) (*OnBeforeLoad)(asset);
  return ObjectOf(Resources::Load(MANAGED_RES_PATH + asset->id));
}

}  // namespace lumaro
