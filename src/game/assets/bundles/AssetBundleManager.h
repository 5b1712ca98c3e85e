#pragma once
#include "engine/scene/SceneManager.h"
#include "game/assets/bundles/AssetBundleDownloader.h"
#include "game/assets/bundles/OpenAssetBundle.h"
#include "game/config/AssetsConfigHandle.h"

namespace lumaro {

class AssetBundleAndDependenciesDownloader;

struct AssetLoaderSetup {
  Ref<lumaro::AssetsConfigHandle> AssetsConfigHandle;
  std::string AssetBundleBucketVersion;
  std::string AssetBundleRemoteLocation;
};

struct AssetBundleDownloadProgress {
  std::uint64_t BytesDownloaded = 0, TotalBytesToDownload = 0;
  float ProgressPercent() const {  // 0 to 1
    return TotalBytesToDownload ? static_cast<float>(BytesDownloaded) / static_cast<float>(TotalBytesToDownload) : 0;
  }
};

// Opens the bundles in which assets lie, and closes them when nobody needs them any more. It knows which ship with the
// app and which come from the network, fetches each once however many want it, and keeps the catalogue's limit on
// downloads at a time. Failures are results, never exceptions.
class AssetBundleManager final : public Component {
 public:
  // For developers; nobody sets them in the game.
  static inline Static<Func<bool>> AssetBundlesEnabled;
  static inline Static<Func<std::string>> AssetBundleLocation;  // a folder or address that has all bundles
  static inline Static<Func<int>> RuntimePlatformOverride;
  static inline Static<Func<bool>> IsLocalBundleOverride;
  static inline Static<Func<AssetBundleLoadingOverrides>> LoadingOverrides;
  static bool AreAssetBundlesEnabled() { return !*AssetBundlesEnabled || (*AssetBundlesEnabled)(); }
  static int RuntimePlatform();
  static AssetBundleLoadingOverrides GetLoadingOverrides() {
    return *LoadingOverrides ? (*LoadingOverrides)() : AssetBundleLoadingOverrides();
  }
  bool Debug_DownloadsPaused = false;
  bool PatchLoggingEnabled = false;  // each patch then logs all bundles, and which of them the app has

  void InitialiseWithoutDownload(const AssetLoaderSetup& setup);
  void SetCoroutineRunner(ICoroutineRunner* runner) { engineCoroutineRunner = runner; }
  TaskHandle Start(Task<> task);  // on that runner; without one on this component
  // What remote configuration changes in the catalogue, and where bundles are fetched from.
  void ApplyAssetsPatch(const assetspatch::AssetsPatchConfig& patchConfig,
                        const AssetsConfigHandle::ExtraPatchData& applyExtraPatchData = {});
  void RemoveAllRemoteData() { assetsConfigHandle->ClearRemoteData(); }

  // Usable without the network: it ships with the app, or was downloaded before.
  bool HasAssetBundleBeenDownloaded(const Ptr<assets::EngineAssetBundle>& bundle, bool includeDependencies) const;
  AssetBundleDownloadProgress GetBundleDownloadProgress(
      const Ptr<assets::EngineAssetBundle>& bundle, bool includeDependencies) const;

  // A successful load has taken one count on the bundle and on each that it depends on: DecreaseRefCount gives them
  // back.
  void LoadAssetBundleAndDependencies(Ptr<assets::EngineAssetBundle> bundle,
                                      Callback<AssetBundleLoadResult> onComplete);
  Task<AssetBundleLoadResult> LoadAssetBundleAndDependenciesCoroutine(Ptr<assets::EngineAssetBundle> bundle);
  Task<LoadFromAssetBundleResult<EngineObject>> LoadAssetCoroutine(Ptr<assets::EngineAsset> asset);
  Task<LoadFromAssetBundleResult<Scene>> LoadSceneCoroutine(
      Ptr<assets::EngineAsset> asset, LoadSceneMode loadSceneMode);
  // Opens one bundle without those that it depends on, and takes no count.
  Task<AssetBundleLoadResult> DownloadSingleAssetBundleAndWaitForCompleteCoroutine(
      Ptr<assets::EngineAssetBundle> bundle);
  // The bundle is on the device afterwards, and closed again unless somebody needs it.
  Task<AssetBundleLoadResult> PreloadAssetBundleCoroutine(
      Ptr<assets::EngineAssetBundle> bundle, bool preloadAllDependencies) {
    return Preload(std::move(bundle), preloadAllDependencies, /*andLock=*/false);
  }
  // The same, but it stays open until the first tidy after UnlockAssetBundle.
  Task<AssetBundleLoadResult> LoadAndLockAssetBundleCoroutine(
      Ptr<assets::EngineAssetBundle> bundle, bool preloadAllDependencies) {
    return Preload(std::move(bundle), preloadAllDependencies, /*andLock=*/true);
  }
  void UnlockAssetBundle(const Ptr<assets::EngineAssetBundle>& bundle, bool unloadAllDependencies) {
    RemoveAssetBundleLock(bundle, unloadAllDependencies);
  }

  void IncreaseRefCount(const Ptr<assets::EngineAssetBundle>& bundle, bool includeDependencies) {
    Count(bundle, includeDependencies, &OpenAssetBundle::RefCount, 1);
  }
  void DecreaseRefCount(const Ptr<assets::EngineAssetBundle>& bundle, bool includeDependencies) {
    Count(bundle, includeDependencies, &OpenAssetBundle::RefCount, -1);
  }
  void AddAssetBundleLock(const Ptr<assets::EngineAssetBundle>& bundle, bool addToDependencies) {
    Count(bundle, addToDependencies, &OpenAssetBundle::LockCount, 1);
  }
  void RemoveAssetBundleLock(const Ptr<assets::EngineAssetBundle>& bundle, bool removeFromDependencies) {
    Count(bundle, removeFromDependencies, &OpenAssetBundle::LockCount, -1);
  }
  void RemoveAssetBundleReference(const assets::EngineAsset& asset);  // whoever held a loaded asset lets go of it
  void TidyOpenBundles();                                             // closes those that nobody needs
  void UnloadAllAssetBundles();
  void AddAssetBundleCloseListener(iAssetBundleCloseListener* listener);  // the last one is told first
  void RemoveAssetBundleCloseListener(iAssetBundleCloseListener* listener);

  bool IsBundleOpen(const std::string& bundleId) const { return openBundles.contains(bundleId); }
  engine::AssetBundle* GetOpenAssetBundle(const std::string& bundleId) const;
  OpenAssetBundle* GetOpenBundleData(const std::string& bundleId) const;
  bool IsAssetBundleQueuedForDownload(const assets::EngineAssetBundle& bundle) const { return Downloader(bundle.id); }
  bool HasRunningTransfer() const {
    return std::ranges::any_of(assetBundleDownloadQueue, [](const auto& each) { return each->IsTransferring(); });
  }
  void StopAllBundleDownloads();
  void RemoveBundleFromCache(const assets::EngineAssetBundle& bundle) const;
  void RemoveOldBundleVersionsFromCache(const assets::EngineAssetBundle& bundle) const;

  // ---- For the downloads
  // The bundle first, then each that it needs with its own, once for every way that leads there.
  static std::vector<Ptr<assets::EngineAssetBundle>> WithDependencies(const Ptr<assets::EngineAssetBundle>& root);
  void DownloadSingleAssetBundle(const Ptr<assets::EngineAssetBundle>& bundle,
                                 const Callback<AssetBundleLoadResult>& onComplete);
  void SingleAssetBundleDownloaded(const AssetBundleLoadResult& result);
  void AddProgress(const assets::EngineAssetBundle& bundle, AssetBundleDownloadProgress& progress) const;
  bool HasCachedAssetBundle(const assets::EngineAssetBundle& bundle) const;
  bool IsLocalAssetBundle(const assets::EngineAssetBundle& bundle) const;
  bool IsOwnFile(const assets::EngineAssetBundle& bundle) const {
    return *AssetBundleLocation || IsLocalAssetBundle(bundle);
  }
  Ptr<assets::Config> DownloadSettings() const;

  using Authored = Fields<Component>;

 private:
  struct LocalBundleData {
    std::string Hash;
    std::uint32_t CRC = 0;
  };
  std::string GetAssetBundleLocation(const assets::EngineAssetBundle& bundle) const;
  void LogBundles() const;
  Task<AssetBundleLoadResult> Preload(Ptr<assets::EngineAssetBundle> bundle, bool withDependencies, bool andLock);
  void GiveBack(const AssetBundleLoadResult& unwanted);
  void StartDownloadsIfSlotsFree();
  AssetBundleDownloader* Downloader(const std::string& bundleId) const;
  void Count(const Ptr<assets::EngineAssetBundle>& bundle, bool includeDependencies, int OpenAssetBundle::* count,
             int by);
  void Tell(void (iAssetBundleCloseListener::*what)(OpenAssetBundle&), OpenAssetBundle& bundle);
  void Close(OpenAssetBundle& bundle);
  Task<> LoadAndTell(Ptr<assets::EngineAssetBundle> bundle, Callback<AssetBundleLoadResult> onComplete);
  Task<> LoadWhileWanted(Ptr<assets::EngineAssetBundle> bundle,
                         std::weak_ptr<Completion<AssetBundleLoadResult>> wanted);

  Ref<lumaro::AssetsConfigHandle> assetsConfigHandle;
  std::string downloadBucketVersion;
  Ref<ICoroutineRunner> engineCoroutineRunner;
  OrderedMap<std::string, Ref<OpenAssetBundle>> openBundles;
  std::unordered_map<std::string, LocalBundleData> originalBakedBundleDataOfLocalBundles;  // as the app ships them
  std::unordered_map<std::string, LocalBundleData> bundleDataOfLocalBundles;  // those of them that are still up to date
  // waiting and running, in the order of the requests
  std::vector<Ref<AssetBundleDownloader>> assetBundleDownloadQueue;
  // by the bundle asked for
  std::vector<std::pair<std::string, Ref<AssetBundleAndDependenciesDownloader>>> assetBundleAndDependenciesDownloaders;
  std::vector<Ref<iAssetBundleCloseListener>> assetBundleCloseListeners;
};

}  // namespace lumaro
