#pragma once
#include "engine/Names.h"
#include "game/app/contexts/IDiInstaller.h"
#include "logic/Systems.h"
#include "model/assets.fwd.h"

namespace lumaro {

class DrovikAssetLoader;

// All that one play of a song consists of.
class RhythmGameInstaller final : public DiInstaller {
 public:
  RhythmGameInstaller(Ref<logic::GameSetup> setup, Ptr<config::GameConfig> gameConfig, Ref<DrovikAssetLoader> assetLoader)
      : setup(std::move(setup)), gameConfig(std::move(gameConfig)), assetLoader(std::move(assetLoader)) {}
  void InstallTo(DiEngineContainer& container) override;

 private:
  Ref<logic::GameSetup> setup;
  Ptr<config::GameConfig> gameConfig;
  Ref<DrovikAssetLoader> assetLoader;
};

}  // namespace lumaro
