#pragma once
#include "engine/assets/TextAsset.h"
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
  // Calls back once the variant has its notes. If they cannot be had, it logs why and calls onFailed instead.
  void EnsureBeatmapDataLoaded(const Ptr<config::BeatmapVariant>& variant, Callback<> callback,
                               Callback<> onFailed = {});

 private:
  Task<> Load(Ptr<config::BeatmapVariant> variant);
  Task<> Answer(Ptr<config::BeatmapVariant> variant, TaskHandle load, Callback<> callback, Callback<> onFailed);
  void Attach(config::BeatmapVariant& variant, const ObjectLoadResult<DrovikAssetObjectWrapper<TextAsset>>& loaded);
  bool IsOnDevice(const EngineAsset& asset) const;

  // By the variant's id. The home screen, the song list and the preloader often ask for the same notes.
  std::unordered_map<std::int64_t, TaskHandle> loads;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
