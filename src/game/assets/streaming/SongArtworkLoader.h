#pragma once
#include "core/callbacks/Listeners.h"
#include "game/assets/streaming/EngineAssetLoader.h"
#include "game/assets/streaming/SongAssetLoader.h"

namespace lumaro {

// Loads the cover of one song and keeps it in memory while it has a listener. It selects the picture, and an
// EngineAssetLoader loads it. Listeners get a placeholder until then.
class SongArtworkLoader final : public Object, public iEngineAssetLoadProgressListener {
 public:
  void Initialise(Ptr<config::SongTemplate> song, Ref<Sprite> placeholder);
  void LoadSongArtwork(iSongArtworkLoadListener* listener, bool notifyImmediately);
  void RemoveNotifier(iSongArtworkLoadListener* listener) { loadNotifiers.Remove(listener); }
  bool HasNotifiers() const { return !loadNotifiers.Empty(); }
  void Dispose();
  void AssetBundleLoadUpdate(EngineAssetLoadState state, const EngineAssetLoadProgressData& data) override;

 private:
  Ptr<assets::EngineAsset> ChooseCover() const;

  Inject<DiContainer> container;
  Inject<config::GameConfig> gameConfig;
  Ref<Sprite> defaultSprite;
  Ref<IEngineAssetLoader> coverLoader;  // null before the first request
  Listeners<iSongArtworkLoadListener> loadNotifiers;
  SongArtworkLoadState loadState = SongArtworkLoadState::Unknown;
  SongArtworkLoadData loadData;
};

}  // namespace lumaro
