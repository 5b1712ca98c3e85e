#pragma once
#include "engine/EngineClasses.h"
#include "game/app/contexts/IDiInstaller.h"
#include "logic/Systems.h"
#include "model/assets.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

class AssetPreloader;
class DrovikAssetLoader;

// Binds all services of one play of a song.
class RhythmGameInstaller final : public DiInstaller {
 public:
  // The templates to load before installing. They may be in bundles that must be downloaded, and an installer cannot
  // wait.
  static std::vector<assets::EngineAsset*> Templates(
      const logic::GameSetup& setup, const config::GameConfig& gameConfig,
      const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin);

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
