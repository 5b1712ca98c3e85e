#pragma once
#include "game/app/IDiUpdater.h"
#include "game/assets/streaming/AssetLoadingPriority.h"
#include "model/assets.h"
#include "model/config.fwd.h"

namespace lumaro {

class AssetBundleManager;
class DeviceSettings;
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

// Downloads bundles before they are needed, what matters most first: the song that the player has chosen, then what is
// on the screen, then what may come. It rests during a song, and while the device is full.
//   queue->DownloadAndListenForAssetBundleUpdates(bundle, AssetLoadingPriority::CALLING_CARD_PRIORITY, this,
//   /*notifyImmediately=*/true);
class AppAssetBundleQueue final : public Object, public IDiDestroyedHandler, public IUpdatableBehaviour {
 public:
  enum class eActiveState { Active, Paused, PausedStorageLow, PausedInGame };

  struct AssetBundleQueueEntry {
    Ptr<assets::EngineAssetBundle> EngineAssetBundle;
    int Priority = 0;
    bool IsDownloading = false;
    int Failures = 0;      // in a row
    double NotBefore = 0;  // seconds of the app: what fails again and again waits longer each time
  };

  // At least at this priority: a request never moves a bundle back.
  void LoadAssetBundle(const Ptr<assets::EngineAssetBundle>& bundle, int priority);
  void DownloadAndListenForAssetBundleUpdates(const Ptr<assets::EngineAssetBundle>& bundle, int priority,
                                              iAppAssetBundleQueueListener* listener, bool notifyImmediately);
  // Before all others. The song that was selected before goes back to where it was.
  void DownloadAndListenForSelectedSongDownload(
      const Ptr<assets::EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener, bool notifyImmediately);
  void ListenForAssetBundleUpdates(const Ptr<assets::EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener,
                                   bool notifyImmediately);
  void StopListeningForAssetBundleUpdates(
      const Ptr<assets::EngineAssetBundle>& bundle, iAppAssetBundleQueueListener* listener);

  bool IsAssetBundleOnDevice(const Ptr<assets::EngineAssetBundle>& bundle) const;  // with all that it needs
  float GetDownloadProgress(const Ptr<assets::EngineAssetBundle>& bundle) const;   // 0 to 1
  std::int64_t GetDownloadedBytesOfActiveItems() const;
  bool HasItemsInQueue() const { return !downloadQueue.empty(); }
  const std::vector<std::shared_ptr<AssetBundleQueueEntry>>& DownloadQueue() const { return downloadQueue; }

  eActiveState ActiveState() const { return state; }
  void SetActiveState(eActiveState newState);
  bool IsPaused() const { return state != eActiveState::Active; }
  void PauseDownloads();
  void ResumeDownloads();  // if there is room on the device
  bool EnoughStorageSpaceToStart() const;
  bool EnoughStorageSpaceToDownloadBundle(const assets::EngineAssetBundle& bundle) const;
  int MaxNumConcurrentDownloads() const;
  std::uint64_t MaxNumConcurrentBytesOfDownloadQueue() const;

  // What the player is shown as "3 of 8". Both counts begin anew when all is done.
  int TotalQueuedToDownloadCount() const { return totalQueuedToDownloadCount; }
  int TotalDownloadedCount() const { return totalDownloadedCount; }
  std::int64_t TotalQueuedToDownloadBytes() const { return totalQueuedToDownloadBytes; }
  std::int64_t TotalDownloadedBytes() const { return totalDownloadedBytes; }  // in this session

  void OnInjected() override;
  void OnDiDestroyed() override;
  void Update() override;

 private:
  using Entry = std::shared_ptr<AssetBundleQueueEntry>;
  Entry FindEntry(const assets::EngineAssetBundle& bundle) const;
  void InsertItemIntoQueue(Entry entry);
  void RemoveFromQueue(const Entry& entry);
  void ChangePriority(const Entry& entry, int priority);
  void DownloadNextBundle();
  void AssetBundleDownloadComplete(const AssetBundleLoadResult& result);
  AppAssetBundleDownloadData GetDownloadDataForAssetBundle(const Ptr<assets::EngineAssetBundle>& bundle) const;
  void NotifyAll(const Ptr<assets::EngineAssetBundle>& bundle);
  AssetBundleManager& Bundles() const;

  Inject<StorageInfo> storageInfo;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<IDiUpdater> updater;
  Inject<config::GameConfig> gameConfig;
  Inject<Signal<AppAssetBundleDownloadActiveChanged>> activeChanged;
  Inject<DeviceSettings> deviceSettings;

  std::unordered_map<std::string, std::vector<Ref<iAppAssetBundleQueueListener>>> queueListenersByAssetBundleId;
  std::vector<Entry> downloadQueue;  // running and waiting
  eActiveState state = eActiveState::Active;
  Ptr<assets::EngineAssetBundle> previousSelectedSongBundle;
  int previousSelectedSongPriority = 0;  // what it had before it was selected
  int totalQueuedToDownloadCount = 0, totalDownloadedCount = 0;
  std::int64_t totalQueuedToDownloadBytes = 0, totalDownloadedBytes = 0;
};

struct AppAssetBundleDownloadActiveChanged {
  AppAssetBundleQueue::eActiveState ActiveState = AppAssetBundleQueue::eActiveState::Active;
  bool Active() const { return ActiveState == AppAssetBundleQueue::eActiveState::Active; }
  bool Paused() const { return !Active(); }
};

}  // namespace lumaro
