#include "game/assets/GameDrovikAssetLoader.h"

#include "game/assets/bundles/AssetBundleManager.h"
#include "game/config/Config.h"

namespace lumaro {

// The address for downloads is set later, when the session has downloaded its configuration.
void GameDrovikAssetLoader::OnInjected() {
  SetCoroutineRunner(runner);
  InitialiseWithoutDownload({Config::Handles().AssetConfigHandle, "0", ""});
}

}  // namespace lumaro
