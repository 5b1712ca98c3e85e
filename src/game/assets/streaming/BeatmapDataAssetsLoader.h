#pragma once
#include "game/assets/DrovikAssetLoader.h"
#include "model/config.fwd.h"

namespace lumaro {

// The notes of most songs do not ship with the song catalogue: they come as an asset of their own, and are attached to
// the beatmap when it is played.
class BeatmapDataAssetsLoader final : public Object {
 public:
  bool IsDataInAssetBundle(const config::BeatmapVariant& variant) const;  // true: they have to be loaded first
  // on the device, so that no download is needed
  bool IsBeatmapDataLoaded(const config::BeatmapVariant& variant) const;
  // Called back once the notes are there, or cannot be had: then the log says why, and the variant has none.
  void EnsureBeatmapDataLoaded(const Ptr<config::BeatmapVariant>& variant, Callback<> callback);

 private:
  Task<> Load(Ptr<config::BeatmapVariant> variant, Ptr<EngineAsset> asset, Callback<> callback);
  bool IsOnDevice(const EngineAsset& asset) const;

  Inject<DrovikAssetLoader> assetLoader;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
