#pragma once
#include "engine/EngineClasses.h"
#include "game/app/contexts/IDiInstaller.h"
#include "logic/Systems.h"
#include "model/assets.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

class AssetPreloader;
class DrovikAssetLoader;

// All that one play of a song consists of.
class RhythmGameInstaller final : public DiInstaller {
 public:
  // To be loaded beforehand: they may lie in bundles, and installing cannot wait.
  static std::vector<assets::EngineAsset*> Templates(
      const config::GameConfig& gameConfig, const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin);

  RhythmGameInstaller(Ref<logic::GameSetup> setup, Ptr<config::GameConfig> gameConfig,
                      Ref<DrovikAssetLoader> assetLoader, Ref<AssetPreloader> preloaded)
      : setup(std::move(setup)),
        gameConfig(std::move(gameConfig)),
        assetLoader(std::move(assetLoader)),
        preloaded(std::move(preloaded)) {}
  void InstallTo(DiEngineContainer& container) override;

 private:
  Ref<logic::GameSetup> setup;
  Ptr<config::GameConfig> gameConfig;
  Ref<DrovikAssetLoader> assetLoader;
  Ref<AssetPreloader> preloaded;
};

}  // namespace lumaro
