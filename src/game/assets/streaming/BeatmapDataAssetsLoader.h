#pragma once
#include "engine/assets/TextAsset.h"
#include "game/assets/DrovikAssetLoader.h"
#include "model/assets.fwd.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro {

// Loads the notes of a beatmap. Most notes are not in the song database but are separate assets. They are attached to
// the beatmap when it is played.
class BeatmapDataAssetsLoader final : public Object {
 public:
  bool IsDataInAssetBundle(const config::BeatmapVariant& variant) const;  // true: the notes must be loaded first
  // True when the notes are on the device.
  bool IsBeatmapDataLoaded(const config::BeatmapVariant& variant) const;
  // Calls `callback` when the variant has its notes. If loading fails, it logs the reason and calls `onFailed` instead.
  void EnsureBeatmapDataLoaded(const Ptr<config::BeatmapVariant>& variant, Callback<> callback,
                               Callback<> onFailed = {});
  // Null if the content has none. An older server's song database does not name the notes that came with the app.
  EngineAsset* NotesOf(const config::BeatmapVariant& variant) const;

 private:
  Task<> Load(Ptr<config::BeatmapVariant> variant);
  Task<> Answer(Ptr<config::BeatmapVariant> variant, TaskHandle load, Callback<> callback, Callback<> onFailed);
  void Attach(config::BeatmapVariant& variant, const ObjectLoadResult<DrovikAssetObjectWrapper<TextAsset>>& loaded);
  bool IsOnDevice(const EngineAsset& asset) const;

  // The key is the variant's id. The home screen, the song list and the preloader often request the same notes.
  std::unordered_map<std::int64_t, TaskHandle> loads;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
