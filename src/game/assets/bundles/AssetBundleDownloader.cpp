#include "game/assets/bundles/AssetBundleDownloader.h"

#include "engine/assets/BundleRequest.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/assets/bundles/AssetBundleUtils.h"

namespace lumaro {

static constexpr float kShareOfExtraDelay = 0.7f;  // share of the progress that the extra delay has

static bool IsUrl(std::string_view location) { return location.find("://") != location.npos; }

AssetBundleDownloader::AssetBundleDownloader(
    AssetBundleManager* manager, Ptr<assets::EngineAssetBundle> bundle, std::string location)
    : assetBundleManager(manager),
      engineAssetBundle(std::move(bundle)),
      assetBundleLocation(std::move(location)),
      isRemoteDownload(!manager->HasAssetBundleBeenDownloaded(engineAssetBundle, /*includeDependencies=*/false)) {}

void AssetBundleDownloader::WaitForBundleDownload(const Callback<AssetBundleLoadResult>& onComplete) {
  if (onComplete) onAssetBundleDownload.push_back(onComplete);
}

bool AssetBundleDownloader::IsRemoteDownloadAndCached() const {
  return isRemoteDownload && assetBundleManager->HasCachedAssetBundle(*engineAssetBundle);
}

std::uint64_t AssetBundleDownloader::DownloadedBytes() const {
  return static_cast<std::uint64_t>(
      static_cast<double>(downloadProgress) * static_cast<double>(engineAssetBundle->SizeInBytes));
}

void AssetBundleDownloader::StartDownloading() {
  isDownloading = true;
  assetBundleManager->Start(DownloadCoroutine());
}

void AssetBundleDownloader::Tell(const AssetBundleLoadResult& result) {
  for (const auto& each : std::exchange(onAssetBundleDownload, {})) each(result);
}

void AssetBundleDownloader::Cancel() {
  if (std::exchange(isCancelled, true)) return;
  Tell({nullptr, BundleId(), nullptr, "Cancelled"});
}

AssetBundleLoadResult AssetBundleDownloader::Result(Ref<engine::AssetBundle> opened, const std::string& errors) const {
  AssetBundleLoadResult result{engineAssetBundle, BundleId(), std::move(opened), {}};
  if (!result.AssetBundle)
    result.Error = Concat("Error loading bundle ", BundleId(), " from ", assetBundleLocation, ":\n", errors);
  return result;
}

Task<> AssetBundleDownloader::DownloadCoroutine() {
  // Only the app's own bundles may be opened as files. The path of any other bundle would contain text from the server.
  const bool isFile = !IsUrl(assetBundleLocation) && assetBundleManager->IsOwnFile(*engineAssetBundle);
  const AssetBundleLoadResult result = isFile ? co_await OpenLocalBundle() : co_await DownloadRemoteBundle();
  if (isCancelled) {
    if (result.AssetBundle) result.AssetBundle->Unload(/*withLoadedObjects=*/true);
    co_return;
  }
  assetBundleManager->SingleAssetBundleDownloaded(result);
  Tell(result);
}

Task<AssetBundleLoadResult> AssetBundleDownloader::OpenLocalBundle() {
  Ref<BundleLoad> load = co_await engine::AssetBundle::OpenAsync(assetBundleLocation);
  co_return Result(load->asset, load->Error);
}

Task<> AssetBundleDownloader::WaitAsDevelopersAsk() {
  const float delay = AssetBundleManager::GetLoadingOverrides().ExtraTimeDelay;
  const double start = FrameClock::Current().RealtimeSinceStartup();
  for (double waited = 0; waited < delay; waited = FrameClock::Current().RealtimeSinceStartup() - start) {
    downloadProgress = static_cast<float>(waited / delay) * kShareOfExtraDelay;
    co_await NextFrame();
  }
}

// Tries again after errors of the network or the server. It does not try again when the received file is not a bundle,
// because the result would be the same.
Task<AssetBundleLoadResult> AssetBundleDownloader::DownloadRemoteBundle() {
  assetBundleManager->ReportMissingSettings();
  int attemptsLeft = assetBundleManager->DownloadSettings()->BundleDownloadAttempts;
  const float pause = assetBundleManager->DownloadSettings()->TimeBetweenDownloadAttempts;
  const bool isCached = assetBundleManager->HasCachedAssetBundle(*engineAssetBundle);
  while (assetBundleManager->Debug_DownloadsPaused && !isCached) co_await NextFrame();

  std::string errors;
  for (;;) {
    const bool isDelayed =
        isRemoteDownload && !isCached && AssetBundleManager::GetLoadingOverrides().ExtraTimeDelay > 0;
    if (isDelayed) co_await WaitAsDevelopersAsk();
    const float before = isDelayed ? kShareOfExtraDelay : 0;
    Ref<BundleRequest> request = BundleRequest::Fetch(
        assetBundleLocation, EngineAssetBundleExtensions::GetHashForCaching(engineAssetBundle.get()),
        engineAssetBundle->CRC);
    isTransferring = true;
    while (!request->Done()) {
      // A further attempt goes on where the last one has stopped, but it does not know this until the server answers.
      if (request->Progress() > 0) downloadProgress = before + (1 - before) * request->Progress();
      co_await NextFrame();
    }
    isTransferring = false;
    if (request->asset) {
      downloadProgress = 1;
      co_return Result(request->asset, "");
    }
    errors += Concat(errors.empty() ? "" : "\n", request->error);
    const bool isWorthwhile =
        request->result == RequestResult::TransportError || request->result == RequestResult::HttpError;
    if (!isWorthwhile || --attemptsLeft < 1) co_return Result(nullptr, errors);
    co_await Wait(pause);
  }
}

}  // namespace lumaro
