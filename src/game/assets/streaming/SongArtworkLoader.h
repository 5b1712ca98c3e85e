#pragma once
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/ListenerList.h"
#include "game/assets/streaming/SongAssetLoader.h"

namespace lumaro {

// The cover of one song, in memory while somebody shows it.
class SongArtworkLoader final : public Object, public iAppAssetBundleQueueListener {
 public:
  void Initialise(Ptr<config::SongTemplate> song, Ref<Sprite> placeholder);
  void LoadSongArtwork(iSongArtworkLoadListener* listener, bool notifyImmediately);
  void RemoveNotifier(iSongArtworkLoadListener* listener) { loadNotifiers.Remove(listener); }
  bool HasNotifiers() const { return !loadNotifiers.Empty(); }
  void Dispose();
  void AppAssetBundleQueueBundleDownloadUpdated(const AppAssetBundleDownloadData& data) override;

 private:
  enum class State { Init, NullEngineAsset, InDownloadQueue, DownloadingBundle, LoadingAsset, AssetLoaded, Error };
  void StartLoad();
  void LoadArtwork(Ptr<assets::EngineAsset> asset);
  void ArtworkLoaded(const ObjectLoadResult<DrovikAssetObjectWrapper<Sprite>>& result);
  void ChangeTo(State state);
  void Notify(iSongArtworkLoadListener* listener) const;

  Inject<AppAssetBundleQueue> assetBundleQueue;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<config::GameConfig> gameConfig;
  Ptr<config::SongTemplate> songTemplate;
  Ref<Sprite> defaultSprite;
  State loadState = State::Init;
  ListenerList<iSongArtworkLoadListener> loadNotifiers;
  Ref<DrovikAssetObjectWrapper<Sprite>> loadedArtworkWrapper;
  bool isDisposed = false;
};

}  // namespace lumaro
