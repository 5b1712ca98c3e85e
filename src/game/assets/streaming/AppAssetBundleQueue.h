#pragma once
#include "core/callbacks/Listeners.h"
#include "game/app/IDiUpdater.h"
#include "game/assets/streaming/AssetLoadingPriority.h"
#include "model/assets.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class AssetBundleManager;
class DeveloperSettings;
class DrovikAssetLoader;
class StorageInfo;
struct AssetBundleLoadResult;

enum class AppAssetBundleDownloadState {
  Unknown,
  NotDownloading,
  QueuedForDownload,
  Downloading,
  DownloadComplete,
  Error
};

struct AppAssetBundleDownloadData {
  AppAssetBundleDownloadState State = AppAssetBundleDownloadState::Unknown;
  Ptr<assets::EngineAssetBundle> EngineAssetBundle;
  float Progress = 1;  // 0 to 1
};

class iAppAssetBundleQueueListener {
 public:
  virtual ~iAppAssetBundleQueueListener() = default;
  virtual void AppAssetBundleQueueBundleDownloadUpdated(const AppAssetBundleDownloadData& data) = 0;
};

struct AppAssetBundleDownloadActiveChanged;

// Downloads bundles before they are needed. The song that the player has selected comes first, then everything on the
// screen, then bundles for later. The queue pauses during a song and while the device's storage is full.
//   queue->DownloadAndListenForAssetBundleUpdates(
//       bundle, AssetLoadingPriority::CALLING_CARD_PRIORITY, this, /*notifyImmediately=*/true);
class AppAssetBundleQueue final : public Object, public IUpdatableBehaviour {
 public:
  enum class eActiveState { Active, Paused, PausedStorageLow, PausedInGame };

  struct AssetBundleQueueEntry {
    Ptr<assets::EngineAssetBundle> EngineAssetBundle;
    int Priority = 0;
    bool IsDownloading = false;
    int Failures = 0;      // failures in a row
    double NotBefore = 0;  // app time in seconds before which it does not try again; the wait grows with each failure
  };

  // Adds a bundle to the queue, or raises its priority. A request never lowers the priority.
  void LoadAssetBundle(const Ptr<assets::EngineAssetBundle>& bundle, int priority);
  void DownloadAndListenForAssetBundleUpdates(const Ptr<assets::EngineAssetBundle>& bundle, int priority,
                                              iAppAssetBundleQueueListener* listener, bool notifyImmediately);
  // Downloads this song before all others. The song that was selected before gets its old priority again.
  void DownloadAndListenForSelectedSongDownload(
      const Ptr<assets::EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener, bool notifyImmediately);
  void ListenForAssetBundleUpdates(const Ptr<assets::EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener,
                                   bool notifyImmediately);
  void StopListeningForAssetBundleUpdates(
      const Ptr<assets::EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener);

  // Including the bundles that it depends on.
  bool IsAssetBundleOnDevice(const Ptr<assets::EngineAssetBundle>& bundle) const;
  float GetDownloadProgress(const Ptr<assets::EngineAssetBundle>& bundle) const;  // 0 to 1
  std::int64_t GetDownloadedBytesOfActiveItems() const;
  bool HasItemsInQueue() const { return !downloadQueue.empty(); }
  const std::vector<std::shared_ptr<AssetBundleQueueEntry>>& DownloadQueue() const { return downloadQueue; }

  eActiveState ActiveState() const { return state; }
  void SetActiveState(eActiveState newState);
  bool IsPaused() const { return state != eActiveState::Active; }
  void PauseDownloads();
  void ResumeDownloads();  // only continues when there is enough storage
  void TryAgainAtOnce();   // starts failed downloads without their pause, because the player waits for one of them
  bool EnoughStorageSpaceToStart() const;
  bool EnoughStorageSpaceToDownloadBundle(const assets::EngineAssetBundle& bundle) const;
  int MaxNumConcurrentDownloads() const;
  std::uint64_t MaxNumConcurrentBytesOfDownloadQueue() const;

  // The numbers for texts like "3 of 8". Both are reset when all downloads have finished.
  int TotalQueuedToDownloadCount() const { return totalQueuedToDownloadCount; }
  int TotalDownloadedCount() const { return totalDownloadedCount; }
  std::int64_t TotalQueuedToDownloadBytes() const { return totalQueuedToDownloadBytes; }
  std::int64_t TotalDownloadedBytes() const { return totalDownloadedBytes; }  // since the session started

  void OnInjected() override;
  void Update() override;

 private:
  using Entry = std::shared_ptr<AssetBundleQueueEntry>;
  Entry FindEntry(const assets::EngineAssetBundle& bundle) const;
  void InsertItemIntoQueue(Entry entry);
  void RemoveFromQueue(const Entry& entry);
  void ChangePriority(const Entry& entry, int priority);
  void DownloadNextBundle();
  void AssetBundleDownloadComplete(const AssetBundleLoadResult& result);
  // The same as the functions "EnoughStorageSpace…", but if the disk is full, outdated downloads are deleted first.
  bool MakeRoomToStart() const;
  bool MakeRoomFor(const assets::EngineAssetBundle& bundle) const;
  AppAssetBundleDownloadData GetDownloadDataForAssetBundle(const Ptr<assets::EngineAssetBundle>& bundle) const;
  void NotifyAll(const Ptr<assets::EngineAssetBundle>& bundle);
  AssetBundleManager& Bundles() const;

  Inject<StorageInfo> storageInfo;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<IDiUpdater> updater;
  Inject<config::GameConfig> gameConfig;
  Inject<Signal<AppAssetBundleDownloadActiveChanged>> activeChanged;
  Inject<DeveloperSettings> developerSettings;

  std::unordered_map<std::string, Listeners<iAppAssetBundleQueueListener>> queueListenersByAssetBundleId;
  // Running and waiting downloads. There are thousands on a new device of a player who owns thousands of songs.
  std::vector<Entry> downloadQueue;
  std::unordered_map<std::string, Entry> entriesByBundleId;
  std::vector<Entry> running;
  eActiveState state = eActiveState::Active;
  Ptr<assets::EngineAssetBundle> previousSelectedSongBundle;
  int previousSelectedSongPriority = 0;  // its priority before it was selected
  int totalQueuedToDownloadCount = 0, totalDownloadedCount = 0;
  std::int64_t totalQueuedToDownloadBytes = 0, totalDownloadedBytes = 0;
};

struct AppAssetBundleDownloadActiveChanged {
  AppAssetBundleQueue::eActiveState ActiveState = AppAssetBundleQueue::eActiveState::Active;
  bool Active() const { return ActiveState == AppAssetBundleQueue::eActiveState::Active; }
  bool Paused() const { return !Active(); }
};

}  // namespace lumaro
