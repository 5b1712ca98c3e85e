#pragma once
#include "core/callbacks/Listeners.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/SongAssetLoader.h"

namespace lumaro {

// Downloads the music of one song and reports the progress. It does not load the music into memory.
class SongAudioLoader final : public Object, public iAppAssetBundleQueueListener {
 public:
  void Initialise(Ptr<config::SongTemplate> song) { songTemplate = std::move(song); }
  void UpdateForSongAudioDownload(iSongAudioDownloadListener* listener, bool activateDownload, bool notifyImmediately);
  void Notify(iSongAudioDownloadListener* listener) const;
  void RemoveNotifier(iSongAudioDownloadListener* listener) { loadNotifiers.Remove(listener); }
  bool HasNotifiers() const { return !loadNotifiers.Empty(); }
  void Dispose();
  void AppAssetBundleQueueBundleDownloadUpdated(const AppAssetBundleDownloadData& data) override;

 private:
  enum class State { Init, NullEngineAsset, NotDownloading, InDownloadQueue, DownloadingBundle, AudioReady };
  void StartLoad(bool activateDownload);
  void NotifyAll() {
    loadNotifiers.Tell([this](iSongAudioDownloadListener& each) { Notify(&each); });
  }
  Ptr<assets::EngineAssetBundle> Bundle() const;

  Inject<AppAssetBundleQueue> assetBundleQueue;
  Ptr<config::SongTemplate> songTemplate;
  State loadState = State::Init;
  Listeners<iSongAudioDownloadListener> loadNotifiers;
  float progress = 0;
};

}  // namespace lumaro
