#include "game/assets/streaming/AppAssetBundleQueue.h"

#include "engine/app/Application.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/assets/streaming/StorageInfo.h"
#include "game/config/DeveloperSettings.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

using assets::EngineAssetBundle;
using State = AppAssetBundleDownloadState;

static constexpr auto kQueueChannel = "SongAssets";
static constexpr double kFirstPause = 2, kLongestPause = 60;  // seconds to wait after a failure

void AppAssetBundleQueue::OnInjected() {
  updater->AddUpdatable(this);
  state = MakeRoomToStart() ? eActiveState::Active : eActiveState::PausedStorageLow;
}

AssetBundleManager& AppAssetBundleQueue::Bundles() const { return assetLoader->AssetBundleManager(); }

// ---- The order

AppAssetBundleQueue::Entry AppAssetBundleQueue::FindEntry(const EngineAssetBundle& bundle) const {
  const auto found = entriesByBundleId.find(bundle.id);
  return found == entriesByBundleId.end() ? nullptr : found->second;
}

// Does not move running downloads. Among entries with the same priority, the newest comes first, because the player is
// looking at it.
void AppAssetBundleQueue::InsertItemIntoQueue(Entry entry) {
  totalQueuedToDownloadBytes += static_cast<std::int64_t>(entry->EngineAssetBundle->SizeInBytes);
  ++totalQueuedToDownloadCount;
  auto place = std::ranges::find_if(
      downloadQueue, [&](const Entry& each) { return !each->IsDownloading && each->Priority <= entry->Priority; });
  entriesByBundleId[entry->EngineAssetBundle->id] = entry;
  downloadQueue.insert(place, std::move(entry));
}

void AppAssetBundleQueue::RemoveFromQueue(const Entry& entry) {
  std::erase(downloadQueue, Entry(entry));
  entriesByBundleId.erase(entry->EngineAssetBundle->id);
  totalQueuedToDownloadBytes -= static_cast<std::int64_t>(entry->EngineAssetBundle->SizeInBytes);
  if (++totalDownloadedCount == totalQueuedToDownloadCount) totalDownloadedCount = totalQueuedToDownloadCount = 0;
}

void AppAssetBundleQueue::ChangePriority(const Entry& entry, int priority) {
  entry->Priority = priority;
  RemoveFromQueue(entry);
  InsertItemIntoQueue(entry);
}

// ---- Requests

void AppAssetBundleQueue::LoadAssetBundle(const Ptr<EngineAssetBundle>& bundle, int priority) {
  if (!bundle) return;
  if (IsAssetBundleOnDevice(bundle)) return NotifyAll(bundle);
  if (Entry entry = FindEntry(*bundle); !entry)
    InsertItemIntoQueue(std::make_shared<AssetBundleQueueEntry>(AssetBundleQueueEntry{bundle, priority}));
  else if (!entry->IsDownloading && entry->Priority < priority) ChangePriority(entry, priority);
  DownloadNextBundle();
}

void AppAssetBundleQueue::DownloadAndListenForAssetBundleUpdates(
    const Ptr<EngineAssetBundle>& bundle, int priority, iAppAssetBundleQueueListener* listener,
    bool notifyImmediately) {
  ListenForAssetBundleUpdates(bundle, listener, /*notifyImmediately=*/false);
  LoadAssetBundle(bundle, priority);
  if (notifyImmediately && listener)
    listener->AppAssetBundleQueueBundleDownloadUpdated(GetDownloadDataForAssetBundle(bundle));
}

void AppAssetBundleQueue::DownloadAndListenForSelectedSongDownload(
    const Ptr<EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener, bool notifyImmediately) {
  if (bundle && bundle != previousSelectedSongBundle) {
    Entry before = previousSelectedSongBundle ? FindEntry(*previousSelectedSongBundle) : nullptr;
    if (before && !before->IsDownloading && previousSelectedSongPriority > 0 &&
        before->Priority > previousSelectedSongPriority)
      ChangePriority(before, previousSelectedSongPriority);
    const Entry now = FindEntry(*bundle);
    previousSelectedSongBundle = bundle;
    previousSelectedSongPriority = now ? now->Priority : AssetLoadingPriority::AUDIO_FOR_PREVIOUSLY_PREVIEWED;
  }
  DownloadAndListenForAssetBundleUpdates(
      bundle, AssetLoadingPriority::AUDIO_SELECTED_DOWNLOAD_PRIORITY, listener, notifyImmediately);
}

void AppAssetBundleQueue::ListenForAssetBundleUpdates(
    const Ptr<EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener, bool notifyImmediately) {
  if (!bundle || !listener) return;
  queueListenersByAssetBundleId[bundle->id].Add(listener);
  if (notifyImmediately) listener->AppAssetBundleQueueBundleDownloadUpdated(GetDownloadDataForAssetBundle(bundle));
}

void AppAssetBundleQueue::StopListeningForAssetBundleUpdates(
    const Ptr<EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener) {
  if (bundle) queueListenersByAssetBundleId[bundle->id].Remove(listener);
}

// ---- The state of a bundle

bool AppAssetBundleQueue::IsAssetBundleOnDevice(const Ptr<EngineAssetBundle>& bundle) const {
  return Bundles().HasAssetBundleBeenDownloaded(bundle, /*includeDependencies=*/true);
}

float AppAssetBundleQueue::GetDownloadProgress(const Ptr<EngineAssetBundle>& bundle) const {
  if (!bundle || IsAssetBundleOnDevice(bundle)) return 1;
  const Entry entry = FindEntry(*bundle);
  return entry && entry->IsDownloading
             ? Bundles().GetBundleDownloadProgress(bundle, /*includeDependencies=*/true).ProgressPercent()
             : 0;
}

std::int64_t AppAssetBundleQueue::GetDownloadedBytesOfActiveItems() const {
  std::int64_t bytes = 0;
  for (const Entry& each : running)
    bytes += static_cast<std::int64_t>(
        static_cast<double>(GetDownloadProgress(each->EngineAssetBundle)) *
        static_cast<double>(each->EngineAssetBundle->SizeInBytes));
  return bytes;
}

AppAssetBundleDownloadData AppAssetBundleQueue::GetDownloadDataForAssetBundle(
    const Ptr<EngineAssetBundle>& bundle) const {
  if (!bundle) return {State::Unknown, bundle, 1};
  if (IsAssetBundleOnDevice(bundle)) return {State::DownloadComplete, bundle, 1};
  const Entry entry = FindEntry(*bundle);
  if (!entry) return {State::NotDownloading, bundle, 1};
  if (!entry->IsDownloading) return {State::QueuedForDownload, bundle, 0};
  return {State::Downloading, bundle, GetDownloadProgress(bundle)};
}

void AppAssetBundleQueue::NotifyAll(const Ptr<EngineAssetBundle>& bundle) {
  auto listeners = queueListenersByAssetBundleId.find(bundle->id);
  if (listeners == queueListenersByAssetBundleId.end() || listeners->second.Empty()) return;
  const AppAssetBundleDownloadData data = GetDownloadDataForAssetBundle(bundle);
  listeners->second.Tell([&](iAppAssetBundleQueueListener& listener) {
    listener.AppAssetBundleQueueBundleDownloadUpdated(data);
  });
}

// ---- Downloads

// Starts the first download in any case, and others while their total size is below the limit.
void AppAssetBundleQueue::DownloadNextBundle() {
  if (IsPaused()) return;
  const double now = FrameClock::Current().RealtimeSinceStartup();
  std::uint64_t bytes = 0;
  int count = 0;
  for (std::size_t i = 0; i < downloadQueue.size(); ++i) {
    const Entry entry = downloadQueue[i];
    if (!entry->IsDownloading && entry->NotBefore > now) continue;
    const std::uint64_t size = entry->EngineAssetBundle->SizeInBytes;
    const bool isFirst = count++ == 0;
    if (!entry->IsDownloading) {
      if (!isFirst && (count > MaxNumConcurrentDownloads() || bytes + size >= MaxNumConcurrentBytesOfDownloadQueue()))
        return;
      if (!MakeRoomFor(*entry->EngineAssetBundle)) return SetActiveState(eActiveState::PausedStorageLow);
      Logger::LogCh(
          kQueueChannel,
          Concat("AppAssetBundleQueue::DownloadNextBundle ", entry->EngineAssetBundle->id, " going to start"));
      entry->IsDownloading = true;
      running.push_back(entry);
      Bundles().LoadAssetBundleAndDependencies(
          entry->EngineAssetBundle, {this, &AppAssetBundleQueue::AssetBundleDownloadComplete});
    }
    bytes += size;
  }
}

void AppAssetBundleQueue::AssetBundleDownloadComplete(const AssetBundleLoadResult& result) {
  Logger::LogCh(kQueueChannel, Concat("AppAssetBundleQueue::AssetBundleDownloadComplete ", result.BundleName,
                                      " result:", result.IsError() ? " FAIL " : " SUCCESS ", result.Error));
  const Entry entry = FindEntry(*result.EngineAssetBundle);
  if (entry && std::exchange(entry->IsDownloading, false)) {
    std::erase(running, entry);
    if (!result.IsError()) {
      totalDownloadedBytes += static_cast<std::int64_t>(entry->EngineAssetBundle->SizeInBytes);
      RemoveFromQueue(entry);
      NotifyAll(entry->EngineAssetBundle);
    } else if (MakeRoomFor(*entry->EngineAssetBundle)) {
      entry->NotBefore = FrameClock::Current().RealtimeSinceStartup() +
                         std::min(kFirstPause * std::exp2(entry->Failures), kLongestPause);
      ++entry->Failures;
    } else {
      Logger::LogCh(kQueueChannel, Concat("AppAssetBundleQueue::AssetBundleDownloadComplete ", result.BundleName,
                                          " Failed and not enough space so pausing PausedStorageLow"));
      SetActiveState(eActiveState::PausedStorageLow);
    }
  }
  if (!result.IsError()) {  // the bundle is closed now; loading it will open it again
    Bundles().DecreaseRefCount(result.EngineAssetBundle, /*includeDependencies=*/true);
    Bundles().TidyOpenBundles();
  }
  DownloadNextBundle();
}

void AppAssetBundleQueue::Update() {
  for (const Entry& each : std::vector(running)) NotifyAll(each->EngineAssetBundle);
  DownloadNextBundle();  // a failed download may be ready for its next attempt
  if (state != eActiveState::Paused || Application::InternetReachability() != NetworkReachability::ViaLocalNetwork)
    return;
  Logger::LogCh(kQueueChannel, "AppAssetBundleQueue::Update - Was Paused but now on wifi so resuming");
  ResumeDownloads();
}

// ---- Pauses

void AppAssetBundleQueue::SetActiveState(eActiveState newState) {
  if (std::exchange(state, newState) == newState) return;
  DownloadNextBundle();
  activeChanged->Dispatch({newState});
}

void AppAssetBundleQueue::PauseDownloads() {
  if (!IsPaused()) SetActiveState(eActiveState::Paused);
}

void AppAssetBundleQueue::ResumeDownloads() {
  if (IsPaused()) SetActiveState(MakeRoomToStart() ? eActiveState::Active : eActiveState::PausedStorageLow);
}

void AppAssetBundleQueue::TryAgainAtOnce() {
  for (const Entry& each : downloadQueue) {
    each->Failures = 0;
    each->NotBefore = 0;
  }
  DownloadNextBundle();
}

static bool IsThereRoom(const StorageInfo& storage, std::uint64_t needed, std::string_view who) {
  const std::optional<std::int64_t> free = storage.GetAvailableDiskSpaceBytes();
  if (!free) return true;
  const std::string found = Concat("AppAssetBundleQueue::", who, " availableSpace:", *free);
  Logger::LogCh(kQueueChannel, found);
  if (*free >= static_cast<std::int64_t>(needed)) return true;
  Logger::LogCh(kQueueChannel, Concat(found, " less than min:", needed));
  return false;
}

bool AppAssetBundleQueue::EnoughStorageSpaceToStart() const {
  if (developerSettings->Debug_ForceNotEnoughSpaceToStart.Value()) return false;
  const auto& settings = gameConfig->AssetStreaming;
  return IsThereRoom(
      *storageInfo, settings ? settings->MinStorageRequiredToDownloadBundleBytes : 0, "EnoughStorageSpaceToStart");
}

bool AppAssetBundleQueue::EnoughStorageSpaceToDownloadBundle(const EngineAssetBundle& bundle) const {
  if (developerSettings->Debug_ForceNotEnoughSpaceToDownloadBundle.Value()) return false;
  const auto& settings = gameConfig->AssetStreaming;
  return IsThereRoom(
      *storageInfo, std::max(bundle.SizeInBytes, settings ? settings->MinStorageRequiredToDownloadBundleBytes : 0),
      "EnoughStorageSpaceToDownloadBundle");
}

bool AppAssetBundleQueue::MakeRoomToStart() const {
  return EnoughStorageSpaceToStart() || (Bundles().RemoveOutdatedBundlesFromCache() && EnoughStorageSpaceToStart());
}

bool AppAssetBundleQueue::MakeRoomFor(const EngineAssetBundle& bundle) const {
  return EnoughStorageSpaceToDownloadBundle(bundle) ||
         (Bundles().RemoveOutdatedBundlesFromCache() && EnoughStorageSpaceToDownloadBundle(bundle));
}

int AppAssetBundleQueue::MaxNumConcurrentDownloads() const {
  return gameConfig->AssetStreaming ? gameConfig->AssetStreaming->MaxNumConcurrentDownloads : 5;
}
std::uint64_t AppAssetBundleQueue::MaxNumConcurrentBytesOfDownloadQueue() const {
  return gameConfig->AssetStreaming ? gameConfig->AssetStreaming->MaxNumConcurrentBytesOfDownloadQueue : 10'000'000;
}

}  // namespace lumaro
