#pragma once
#include "engine/assets/SceneManager.h"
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

// Opens the bundles that contain assets, and closes them when no asset is in use any more. It knows which bundles ship
// with the app and which must be downloaded. It downloads each bundle only once, and limits the number of simultaneous
// downloads. Failures are returned as results, not thrown.
class AssetBundleManager final : public Component {
 public:
  // For developers. The game does not set these functions.
  static inline Static<Func<bool>> AssetBundlesEnabled;
  static inline Static<Func<std::string>> AssetBundleLocation;  // a folder or an address that has all bundles
  static inline Static<Func<int>> RuntimePlatformOverride;
  static inline Static<Func<bool>> IsLocalBundleOverride;
  static inline Static<Func<AssetBundleLoadingOverrides>> LoadingOverrides;
  static bool AreAssetBundlesEnabled() { return !*AssetBundlesEnabled || (*AssetBundlesEnabled)(); }
  static int RuntimePlatform();
  static AssetBundleLoadingOverrides GetLoadingOverrides() {
    return *LoadingOverrides ? (*LoadingOverrides)() : AssetBundleLoadingOverrides();
  }
  bool Debug_DownloadsPaused = false;
  bool PatchLoggingEnabled = false;  // true: each patch logs all bundles, and which of them ship with the app

  void InitialiseWithoutDownload(const AssetLoaderSetup& setup);
  void SetCoroutineRunner(ICoroutineRunner* runner) { engineCoroutineRunner = runner; }
  TaskHandle Start(Task<> task);  // uses the runner above, or this component when there is none
  // Applies the changes of the catalogue and the download address that remote configuration has sent.
  void ApplyAssetsPatch(const assetspatch::AssetsPatchConfig& patchConfig,
                        const AssetsConfigHandle::ExtraPatchData& applyExtraPatchData = {});
  void RemoveAllRemoteData() { assetsConfigHandle->ClearRemoteData(); }

  // True when the bundle can be used without the network: it ships with the app or was downloaded before.
  bool HasAssetBundleBeenDownloaded(const Ptr<assets::EngineAssetBundle>& bundle, bool includeDependencies) const;
  AssetBundleDownloadProgress GetBundleDownloadProgress(
      const Ptr<assets::EngineAssetBundle>& bundle, bool includeDependencies) const;

  // After a success, the reference counts of the bundle and of all bundles that it depends on are increased. Call
  // DecreaseRefCount when you no longer need them.
  void LoadAssetBundleAndDependencies(Ptr<assets::EngineAssetBundle> bundle,
                                      Callback<AssetBundleLoadResult> onComplete);
  Task<AssetBundleLoadResult> LoadAssetBundleAndDependenciesCoroutine(Ptr<assets::EngineAssetBundle> bundle);
  Task<LoadFromAssetBundleResult<EngineObject>> LoadAssetCoroutine(Ptr<assets::EngineAsset> asset);
  Task<LoadFromAssetBundleResult<Scene>> LoadSceneCoroutine(
      Ptr<assets::EngineAsset> asset, LoadSceneMode loadSceneMode);
  // Opens one bundle without its dependencies. Does not change the reference count.
  Task<AssetBundleLoadResult> DownloadSingleAssetBundleAndWaitForCompleteCoroutine(
      Ptr<assets::EngineAssetBundle> bundle);
  // Makes sure that the bundle is on the device. Afterwards the bundle is closed again, unless it is in use.
  Task<AssetBundleLoadResult> PreloadAssetBundleCoroutine(
      Ptr<assets::EngineAssetBundle> bundle, bool preloadAllDependencies) {
    return Preload(std::move(bundle), preloadAllDependencies, /*andLock=*/false);
  }
  // The same, but the bundle stays open until UnlockAssetBundle and the next TidyOpenBundles.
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
  // Call this when a loaded asset is no longer in use.
  void RemoveAssetBundleReference(const assets::EngineAsset& asset);
  void TidyOpenBundles();  // closes all bundles that are not in use
  void UnloadAllAssetBundles();
  // The listener that was added last is called first.
  void AddAssetBundleCloseListener(iAssetBundleCloseListener* listener);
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
  // Deletes the downloads that the catalogue no longer names. Returns whether there were any.
  bool RemoveOutdatedBundlesFromCache() const;

  // ---- Functions for the downloaders
  // Returns the bundle and all bundles that it depends on. A bundle is included once for each path that leads to it.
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
  Ptr<assets::Config> DownloadSettings() const;  // the defaults if the catalogue has none
  void ReportMissingSettings();                  // logs it once for each catalogue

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
  bool missingSettingsReported = false;
  std::string downloadBucketVersion;
  Ref<ICoroutineRunner> engineCoroutineRunner;
  OrderedMap<std::string, Ref<OpenAssetBundle>> openBundles;
  // The versions that ship with the app.
  std::unordered_map<std::string, LocalBundleData> originalBakedBundleDataOfLocalBundles;
  std::unordered_map<std::string, LocalBundleData> bundleDataOfLocalBundles;  // the versions that are still up to date
  // Waiting and running downloads, in the order of the requests.
  std::vector<Ref<AssetBundleDownloader>> assetBundleDownloadQueue;
  // The key is the id of the requested bundle.
  std::vector<std::pair<std::string, Ref<AssetBundleAndDependenciesDownloader>>> assetBundleAndDependenciesDownloaders;
  std::vector<Ref<iAssetBundleCloseListener>> assetBundleCloseListeners;
};

}  // namespace lumaro
