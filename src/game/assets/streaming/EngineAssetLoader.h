/*
 * Defines the loader for a single asset and what its listeners are told. The base class holds the
 * states, the listeners and the loaded object, while the template adds only the typed load call.
 * Initialise comes first, then Load or plain listening, and Dispose at the end.
 */
#pragma once
#include "core/callbacks/Listeners.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"

namespace lumaro {

enum class EngineAssetLoadState { Unknown, InDownloadQueue, Downloading, LoadingObject, ObjectLoaded };
struct EngineAssetLoadProgressData {
  Ptr<assets::EngineAsset> EngineAsset;
  Ref<EngineObject> LoadedObject;  // null until it is loaded
  float Progress = 1;              // 0 to 1
};
class iEngineAssetLoadProgressListener {
 public:
  virtual ~iEngineAssetLoadProgressListener() = default;
  virtual void AssetBundleLoadUpdate(EngineAssetLoadState loadState,
                                     const EngineAssetLoadProgressData& loadProgressData) = 0;
};

// Loads one asset, through the download queue if necessary, and reports the progress to its listeners.
// The asset stays loaded until Dispose.
class IEngineAssetLoader : public Object, public iAppAssetBundleQueueListener {
 public:
  // Must be called before a load. The callback runs when an object load ends, whether it worked or
  // not, but not when the bundle download fails.
  void Initialise(Ptr<assets::EngineAsset> asset, Callback<Ref<IEngineAssetLoader>> onAssetLoadComplete);
  void Load(iEngineAssetLoadProgressListener* listener, int priority, bool notifyImmediately);
  // Listens without starting a load.
  void UpdateForEngineAssetDownload(iEngineAssetLoadProgressListener* notifier, bool notifyImmediately);
  void RemoveNotifier(iEngineAssetLoadProgressListener* listener) { loadNotifiers.Remove(listener); }
  void RemoveAllNotifiers() { loadNotifiers.Clear(); }
  bool HasNotifiers() const { return !loadNotifiers.Empty(); }
  // A running object load blocks disposal, since its result still has to arrive here and be
  // released.
  bool CanDispose() const { return !HasNotifiers() && !isLoadingAsset; }
  const Ptr<assets::EngineAsset>& EngineAsset() const { return engineAsset; }
  void Notify(iEngineAssetLoadProgressListener* listener) const;
  void Dispose();
  void AppAssetBundleQueueBundleDownloadUpdated(const AppAssetBundleDownloadData& data) override;

 protected:
  // An implementation must end in ObjectLoaded, also on failure. Otherwise isLoadingAsset stays
  // true and CanDispose keeps refusing.
  virtual void LoadObject() = 0;
  void ObjectLoaded(Ref<iEngineAssetObjectWrapper> loaded);  // null when loading failed
  Inject<DrovikAssetLoader> assetLoader;
  Ptr<assets::EngineAsset> engineAsset;

 private:
  // Finer than the states that listeners see: Notify maps these to EngineAssetLoadState.
  enum class AssetBundleLoadState {
    Init,
    NullEngineAsset,
    InDownloadQueue,
    DownloadingBundle,
    LoadingAsset,
    AssetLoaded,
    Error
  };
  void StartLoad();
  void StartLoadingObject();
  void ChangeTo(AssetBundleLoadState state);

  Inject<AppAssetBundleQueue> assetBundleQueue;
  int priority = 0;
  AssetBundleLoadState loadState = AssetBundleLoadState::Init;
  Listeners<iEngineAssetLoadProgressListener> loadNotifiers;
  // Held from ObjectLoaded until Dispose. It stays null when loading failed.
  Ref<iEngineAssetObjectWrapper> loadedObjectWrapper;
  Callback<Ref<IEngineAssetLoader>> assetLoadComplete;
  // True from just before the object load until the listeners have heard its result. A bundle
  // download does not set it, so a loader can be given up while its bundle is still downloading.
  bool isLoadingAsset = false;
};

template <class T>  // T is a sprite, a texture or a component of a template
class EngineAssetLoader final : public IEngineAssetLoader {
 private:
  void LoadObject() override { assetLoader->LoadObjectAsync<T>(engineAsset, {this, &EngineAssetLoader::OnLoaded}); }
  // A failed load arrives with a null Object, which ObjectLoaded turns into the Error state.
  void OnLoaded(const ObjectLoadResult<DrovikAssetObjectWrapper<T>>& result) { ObjectLoaded(result.Object); }
};

}  // namespace lumaro
