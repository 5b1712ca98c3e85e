#include "game/assets/bundles/AssetBundleManager.h"

#include "engine/app/Application.h"
#include "engine/assets/BundleRequest.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/bundles/AssetBundleAndDependenciesDownloader.h"
#include "game/assets/bundles/AssetBundleUtils.h"
#include "model/assets.h"
#include "model/assetspatch.h"

namespace lumaro {

using assets::BundleLocation;
using assets::EngineAssetBundle;
using Extensions = EngineAssetBundleExtensions;

int AssetBundleManager::RuntimePlatform() {
  return *RuntimePlatformOverride ? (*RuntimePlatformOverride)() : Application::Platform();
}

TaskHandle AssetBundleManager::Start(Task<> task) {
  return engineCoroutineRunner ? engineCoroutineRunner->StartCoroutine(std::move(task))
                               : StartCoroutine(std::move(task));
}

// ---- The catalogue

void AssetBundleManager::InitialiseWithoutDownload(const AssetLoaderSetup& setup) {
  assetsConfigHandle = setup.AssetsConfigHandle;
  *AssetBundleUtils::AssetBundleRemoteLocation = setup.AssetBundleRemoteLocation;
  downloadBucketVersion = setup.AssetBundleBucketVersion;
  for (const EngineAssetBundle& bundle : assetsConfigHandle->BakedConfig().assetBundles)
    if (Extensions::IsLocalBundle(&bundle))
      originalBakedBundleDataOfLocalBundles[bundle.id] = {bundle.Hash, bundle.CRC};
  bundleDataOfLocalBundles = originalBakedBundleDataOfLocalBundles;
}

void AssetBundleManager::ApplyAssetsPatch(
    const assetspatch::AssetsPatchConfig& patchConfig, const AssetsConfigHandle::ExtraPatchData& applyExtraPatchData) {
  assetsConfigHandle->ApplyPatch(patchConfig, RuntimePlatform(), applyExtraPatchData);
  missingSettingsReported = false;
  Logger::InfoCh(AssetBundleUtils::LOG_CHANNEL,
                 Concat("Applied asset bundle patch ", patchConfig.version, ". Bundles count: ",
                        assetsConfigHandle->Data().assetBundles.size(), ". downloadUrl: ", patchConfig.downloadUrl));
  *AssetBundleUtils::AssetBundleRemoteLocation = patchConfig.downloadUrl;
  downloadBucketVersion = patchConfig.downloadBucketVersion;

  for (EngineAssetBundle& bundle : assetsConfigHandle->Data().assetBundles) {
    if (Extensions::IsLocalBundle(&bundle)) {
      bundleDataOfLocalBundles.try_emplace(bundle.id, LocalBundleData{bundle.Hash, bundle.CRC});
      continue;
    }
    if (bundleDataOfLocalBundles.erase(bundle.id)) continue;  // the server has a newer one
    auto shipped = originalBakedBundleDataOfLocalBundles.find(bundle.id);
    if (shipped == originalBakedBundleDataOfLocalBundles.end() || shipped->second.CRC != bundle.CRC ||
        shipped->second.Hash != bundle.Hash)
      continue;
    bundle.Location = BundleLocation::Local;  // the catalogue has the app's own version again, so no download is needed
    bundleDataOfLocalBundles.insert(*shipped);
  }
  if (PatchLoggingEnabled) LogBundles();
}

void AssetBundleManager::LogBundles() const {
  std::string dump = "AssetBundles in AssetsConfig\n";
  for (const EngineAssetBundle& bundle : assetsConfigHandle->Data().assetBundles)
    dump += Concat("  AssetBundle:", bundle.id, " CRC:", bundle.CRC, " HASH:", bundle.Hash,
                   " Location:", EnumName(bundle.Location), "\n");
  auto addTable = [&dump](const char* name, const auto& table) {
    dump += Concat(name, "\n");
    for (const auto& [id, data] : table)
      dump += Concat("  BundleData:", id, " CRC:", data.CRC, " HASH:", data.Hash, "\n");
  };
  addTable("bundleDataOfLocalBundles", bundleDataOfLocalBundles);
  addTable("originalBakedBundleDataOfLocalBundles", originalBakedBundleDataOfLocalBundles);
  Logger::LogCh(AssetBundleUtils::LOG_CHANNEL, dump);
}

void AssetBundleManager::ReportMissingSettings() {
  if (assetsConfigHandle->Data().config || std::exchange(missingSettingsReported, true)) return;
  Logger::ErrorCh(AssetBundleUtils::LOG_CHANNEL, 0, "assetBundleManager.AssetsConfigHandle.Data.config is null");
}

Ptr<assets::Config> AssetBundleManager::DownloadSettings() const {
  const assets::AssetsConfig& catalogue = assetsConfigHandle->Data();
  return catalogue.config ? catalogue.config : New<assets::Config>();
}

// ---- Locations of bundles

std::string AssetBundleManager::GetAssetBundleLocation(const EngineAssetBundle& bundle) const {
  const std::string file = Extensions::GetBundleFilename(&bundle);
  const std::string everything = *AssetBundleLocation ? (*AssetBundleLocation)() : std::string();
  if (!everything.empty()) return AssetBundleUtils::JoinPath({everything, file});
  if (IsLocalAssetBundle(bundle))
    return AssetBundleUtils::JoinPath({AssetBundleUtils::LocalAssetBundleFullPath(), file});
  return AssetBundleUtils::GetRemoteAssetBundleFullPath(downloadBucketVersion, file);
}

bool AssetBundleManager::IsLocalAssetBundle(const EngineAssetBundle& bundle) const {
  if (*IsLocalBundleOverride && (*IsLocalBundleOverride)()) return true;
  auto found = bundleDataOfLocalBundles.find(bundle.id);
  return found != bundleDataOfLocalBundles.end() && found->second.CRC == bundle.CRC;
}

bool AssetBundleManager::HasCachedAssetBundle(const EngineAssetBundle& bundle) const {
  return BundleCache::IsCached(Extensions::GetBundleFilename(&bundle), Extensions::GetHashForCaching(&bundle));
}

bool AssetBundleManager::HasAssetBundleBeenDownloaded(
    const Ptr<EngineAssetBundle>& bundle, bool includeDependencies) const {
  if (!AreAssetBundlesEnabled()) return true;
  auto isHere = [this](const EngineAssetBundle& each) {
    return IsLocalAssetBundle(each) || HasCachedAssetBundle(each);
  };
  if (!bundle || !includeDependencies) return bundle && isHere(*bundle);
  return std::ranges::all_of(WithDependencies(bundle), [&](const auto& each) { return isHere(*each); });
}

void AssetBundleManager::RemoveBundleFromCache(const EngineAssetBundle& bundle) const {
  BundleCache::ClearVersions(Extensions::GetBundleFilename(&bundle));
}
void AssetBundleManager::RemoveOldBundleVersionsFromCache(const EngineAssetBundle& bundle) const {
  BundleCache::ClearOtherVersions(Extensions::GetBundleFilename(&bundle), Extensions::GetHashForCaching(&bundle));
}

bool AssetBundleManager::RemoveOutdatedBundlesFromCache() const {
  if (AssetBundleUtils::AssetBundleRemoteLocation->empty()) return false;  // the server's catalogue is not known yet
  std::unordered_set<std::string> current;
  for (const EngineAssetBundle& bundle : assetsConfigHandle->Data().assetBundles)
    if (const std::string file = Extensions::GetBundleFilename(&bundle); IsPlainFileName(file))
      current.insert(BundleCache::PathOf(file, Extensions::GetHashForCaching(&bundle)));
  return BundleCache::ClearAllExcept(current);
}

// Stops at cycles, because the catalogue can come from the server and may have mistakes.
static void AddTree(const Ptr<EngineAssetBundle>& bundle, std::vector<const EngineAssetBundle*>& above,
                    std::vector<Ptr<EngineAssetBundle>>& all) {
  if (std::ranges::find(above, bundle.get()) != above.end()) return;
  all.push_back(bundle);
  above.push_back(bundle.get());
  for (EngineAssetBundle* each : bundle->Dependencies())
    if (each) AddTree(each, above, all);
  above.pop_back();
}

std::vector<Ptr<EngineAssetBundle>> AssetBundleManager::WithDependencies(const Ptr<EngineAssetBundle>& root) {
  std::vector<Ptr<EngineAssetBundle>> all;
  std::vector<const EngineAssetBundle*> above;
  if (root) AddTree(root, above, all);
  return all;
}

// ---- Downloads

AssetBundleDownloader* AssetBundleManager::Downloader(const std::string& bundleId) const {
  auto found =
      std::ranges::find_if(assetBundleDownloadQueue, [&](const auto& each) { return each->BundleId() == bundleId; });
  return found == assetBundleDownloadQueue.end() ? nullptr : found->get();
}

void AssetBundleManager::DownloadSingleAssetBundle(
    const Ptr<EngineAssetBundle>& bundle, const Callback<AssetBundleLoadResult>& onComplete) {
  if (AssetBundleDownloader* underWay = Downloader(bundle->id)) return underWay->WaitForBundleDownload(onComplete);
  auto downloader = New<AssetBundleDownloader>(this, bundle, GetAssetBundleLocation(*bundle));
  downloader->WaitForBundleDownload(onComplete);
  assetBundleDownloadQueue.push_back(downloader);
  StartDownloadsIfSlotsFree();
}

// The limit only applies to downloads. Bundles on the device are opened at once.
void AssetBundleManager::StartDownloadsIfSlotsFree() {
  for (auto& each : std::vector(assetBundleDownloadQueue))
    if (!each->IsDownloading() && (!each->IsRemoteDownload() || each->IsRemoteDownloadAndCached()))
      each->StartDownloading();

  const int limit = DownloadSettings()->MaxConcurrentBundleLoads;  // negative: no limit
  int inProgress = 0;
  for (auto& each : assetBundleDownloadQueue) inProgress += each->IsRemoteDownload() && each->IsDownloading();
  for (auto& each : std::vector(assetBundleDownloadQueue)) {
    if (each->IsDownloading()) continue;
    if (limit >= 0 && inProgress >= limit) return;
    ++inProgress;
    each->StartDownloading();
  }
}

void AssetBundleManager::SingleAssetBundleDownloaded(const AssetBundleLoadResult& result) {
  if (!result.IsError() && !openBundles.contains(result.BundleName))
    openBundles[result.BundleName] = New<OpenAssetBundle>(result.EngineAssetBundle, result.AssetBundle);
  std::erase_if(assetBundleDownloadQueue, [&](const auto& each) { return each->BundleId() == result.BundleName; });
  StartDownloadsIfSlotsFree();
}

void AssetBundleManager::StopAllBundleDownloads() {
  for (auto& each : std::exchange(assetBundleDownloadQueue, {})) each->Cancel();
}

void AssetBundleManager::AddProgress(const EngineAssetBundle& bundle, AssetBundleDownloadProgress& progress) const {
  progress.TotalBytesToDownload += bundle.SizeInBytes;
  if (IsBundleOpen(bundle.id)) progress.BytesDownloaded += bundle.SizeInBytes;
  else if (auto* downloader = Downloader(bundle.id)) progress.BytesDownloaded += downloader->DownloadedBytes();
}

AssetBundleDownloadProgress AssetBundleManager::GetBundleDownloadProgress(
    const Ptr<EngineAssetBundle>& bundle, bool includeDependencies) const {
  AssetBundleDownloadProgress progress;
  if (!bundle) return progress;
  auto underWay = std::ranges::find(
      assetBundleAndDependenciesDownloaders, bundle->id,
      &std::pair<std::string, Ref<AssetBundleAndDependenciesDownloader>>::first);
  if (includeDependencies && underWay != assetBundleAndDependenciesDownloaders.end()) {
    underWay->second->AddProgress(progress);
    return progress;
  }
  AddProgress(*bundle, progress);
  if (includeDependencies)
    for (EngineAssetBundle* each : bundle->Dependencies())
      if (each) AddProgress(*each, progress);
  return progress;
}

// ---- Loading

// The manager itself runs the load, because a restart may stop the caller's task.
Task<AssetBundleLoadResult> AssetBundleManager::LoadAssetBundleAndDependenciesCoroutine(Ptr<EngineAssetBundle> bundle) {
  const auto loaded = std::make_shared<Completion<AssetBundleLoadResult>>();
  Start(LoadWhileWanted(std::move(bundle), loaded));
  co_return co_await *loaded;
}

Task<> AssetBundleManager::LoadWhileWanted(
    Ptr<EngineAssetBundle> bundle, std::weak_ptr<Completion<AssetBundleLoadResult>> wanted) {
  auto load = New<AssetBundleAndDependenciesDownloader>(this, bundle);
  assetBundleAndDependenciesDownloaders.emplace_back(bundle->id, load);
  AssetBundleLoadResult result = co_await load->DownloadBundleAndAllDependencies();
  std::erase_if(assetBundleAndDependenciesDownloaders, [&](const auto& each) { return each.second == load; });
  if (const auto loaded = wanted.lock()) co_return loaded->Set(std::move(result));
  GiveBack(result);
}

// Closes a bundle that was loaded for a caller that no longer exists.
void AssetBundleManager::GiveBack(const AssetBundleLoadResult& unwanted) {
  if (!unwanted.IsError()) DecreaseRefCount(unwanted.EngineAssetBundle, /*includeDependencies=*/true);
  TidyOpenBundles();
}

Task<> AssetBundleManager::LoadAndTell(Ptr<EngineAssetBundle> bundle, Callback<AssetBundleLoadResult> onComplete) {
  AssetBundleLoadResult result = co_await LoadAssetBundleAndDependenciesCoroutine(bundle);
  if (onComplete.CanBeCalled()) onComplete(result);
  else GiveBack(result);
}

void AssetBundleManager::LoadAssetBundleAndDependencies(
    Ptr<EngineAssetBundle> bundle, Callback<AssetBundleLoadResult> onComplete) {
  Start(LoadAndTell(std::move(bundle), std::move(onComplete)));
}

// If the bundle does not contain the asset, this function also releases the bundle.
Task<LoadFromAssetBundleResult<EngineObject>> AssetBundleManager::LoadAssetCoroutine(Ptr<assets::EngineAsset> asset) {
  if (!AreAssetBundlesEnabled())
    Logger::ErrorCh(
        AssetBundleUtils::LOG_CHANNEL, 0, "Shouldn't be using this function - load assets from DrovikAssetLoader");
  Ptr<EngineAssetBundle> bundle = asset->bundle();
  AssetBundleLoadResult opened = co_await LoadAssetBundleAndDependenciesCoroutine(bundle);
  LoadFromAssetBundleResult<EngineObject> result{opened.AssetBundle, nullptr, opened.Error};
  if (!opened.AssetBundle) co_return result;
  Ref<AssetLoad<EngineObject>> load = co_await opened.AssetBundle->LoadAsync(asset->name);
  result.LoadedThing = load->asset;
  if (!result.LoadedThing) {
    result.Error = Concat("Error loading asset ", asset->name, " from bundle ", asset->bundle_id);
    DecreaseRefCount(bundle, /*includeDependencies=*/true);
  }
  co_return result;
}

Task<LoadFromAssetBundleResult<Scene>> AssetBundleManager::LoadSceneCoroutine(
    Ptr<assets::EngineAsset> asset, LoadSceneMode loadSceneMode) {
  if (!AreAssetBundlesEnabled())
    Logger::ErrorCh(
        AssetBundleUtils::LOG_CHANNEL, 0, "Shouldn't be using this function - load scenes from DrovikAssetLoader");
  Ptr<EngineAssetBundle> bundle = asset->bundle();
  AssetBundleLoadResult opened = co_await LoadAssetBundleAndDependenciesCoroutine(bundle);
  LoadFromAssetBundleResult<Scene> result{opened.AssetBundle, nullptr, opened.Error};
  if (!opened.AssetBundle) co_return result;
  if (!opened.AssetBundle->HoldsScenes()) {
    result.Error = "Bundle not streamed scene bundle.";
    DecreaseRefCount(bundle, /*includeDependencies=*/true);
    co_return result;
  }
  const std::string name = EngineAssetExtensions::GetSceneName(asset.get());
  co_await SceneManager::LoadSceneAsync(name, loadSceneMode);
  result.LoadedThing = SceneManager::SceneByName(name);
  co_return result;
}

Task<AssetBundleLoadResult> AssetBundleManager::DownloadSingleAssetBundleAndWaitForCompleteCoroutine(
    Ptr<EngineAssetBundle> bundle) {
  if (IsBundleOpen(bundle->id)) co_return AssetBundleLoadResult{bundle, bundle->id, GetOpenAssetBundle(bundle->id), {}};
  Completion<AssetBundleLoadResult> loaded;
  DownloadSingleAssetBundle(
      bundle, {this, [loaded](const AssetBundleLoadResult& result) mutable { loaded.Set(result); }});
  co_return co_await loaded;
}

Task<AssetBundleLoadResult> AssetBundleManager::Preload(
    Ptr<EngineAssetBundle> bundle, bool withDependencies, bool andLock) {
  AssetBundleLoadResult result;
  if (!AreAssetBundlesEnabled()) co_return result;
  if (withDependencies) result = co_await LoadAssetBundleAndDependenciesCoroutine(bundle);
  else result = co_await DownloadSingleAssetBundleAndWaitForCompleteCoroutine(bundle);
  if (result.IsError()) co_return result;
  if (andLock) AddAssetBundleLock(bundle, withDependencies);
  if (withDependencies) DecreaseRefCount(bundle, /*includeDependencies=*/true);
  TidyOpenBundles();
  co_return result;
}

// ---- Reference counts

void AssetBundleManager::Count(const Ptr<EngineAssetBundle>& bundle, bool includeDependencies,
                               int OpenAssetBundle::* count, int by) {
  if (!AreAssetBundlesEnabled() || !bundle) return;
  for (auto& each : includeDependencies ? WithDependencies(bundle) : std::vector{bundle})
    if (OpenAssetBundle* open = GetOpenBundleData(each->id)) open->*count += by;
}

void AssetBundleManager::RemoveAssetBundleReference(const assets::EngineAsset& asset) {
  if (!AreAssetBundlesEnabled() || !asset.bundle()) return;
  for (auto& each : WithDependencies(asset.bundle())) {
    DecreaseRefCount(each, /*includeDependencies=*/false);
    if (OpenAssetBundle* open = GetOpenBundleData(each->id); open && open->CanCloseBundle())
      Tell(&iAssetBundleCloseListener::AssetBundleCanClose, *open);
  }
  TidyOpenBundles();
}

void AssetBundleManager::Close(OpenAssetBundle& bundle) {
  Tell(&iAssetBundleCloseListener::AssetBundleWillClose, bundle);
  bundle.AssetBundle->Unload(/*withLoadedObjects=*/true);
}

void AssetBundleManager::TidyOpenBundles() {
  std::vector<Ref<OpenAssetBundle>> unneeded;
  for (auto& [id, bundle] : openBundles)
    if (bundle->CanCloseBundle()) unneeded.push_back(bundle);
  // removed before closing, because a destroyed object may call this function again
  for (auto& bundle : unneeded) openBundles.erase(bundle->EngineAssetBundle->id);
  for (auto& bundle : unneeded) Close(*bundle);
}

void AssetBundleManager::UnloadAllAssetBundles() {
  for (auto& [id, bundle] : std::exchange(openBundles, {})) Close(*bundle);
}

OpenAssetBundle* AssetBundleManager::GetOpenBundleData(const std::string& bundleId) const {
  auto found = openBundles.find(bundleId);
  return found == openBundles.end() ? nullptr : found->second.get();
}

engine::AssetBundle* AssetBundleManager::GetOpenAssetBundle(const std::string& bundleId) const {
  OpenAssetBundle* open = GetOpenBundleData(bundleId);
  return open ? open->AssetBundle.get() : nullptr;
}

void AssetBundleManager::AddAssetBundleCloseListener(iAssetBundleCloseListener* listener) {
  if (listener) assetBundleCloseListeners.push_back(listener);
}

void AssetBundleManager::RemoveAssetBundleCloseListener(iAssetBundleCloseListener* listener) {
  auto found = std::ranges::find(assetBundleCloseListeners, listener, [](const auto& each) { return each.get(); });
  if (found != assetBundleCloseListeners.end()) assetBundleCloseListeners.erase(found);
}

void AssetBundleManager::Tell(void (iAssetBundleCloseListener::*what)(OpenAssetBundle&), OpenAssetBundle& bundle) {
  const auto listeners = assetBundleCloseListeners;
  for (auto each = listeners.rbegin(); each != listeners.rend(); ++each)
    if (*each) ((**each).*what)(bundle);
}

}  // namespace lumaro
