#pragma once
#include "game/assets/streaming/EngineAssetLoader.h"
#include "game/assets/streaming/ListenerList.h"
#include "game/assets/streaming/SongAssetLoader.h"

namespace lumaro {

// The cover of one song, in memory while somebody shows it. An EngineAssetLoader brings it; this class chooses the
// picture, and hands out a placeholder until that is there.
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
  Ref<IEngineAssetLoader> coverLoader;  // none before the first request
  ListenerList<iSongArtworkLoadListener> loadNotifiers;
  SongArtworkLoadState loadState = SongArtworkLoadState::Unknown;
  SongArtworkLoadData loadData;
};

}  // namespace lumaro
