#include "game/assets/GameDrovikAssetLoader.h"

#include "game/assets/bundles/AssetBundleManager.h"
#include "game/config/Config.h"

namespace lumaro {

// Where remote bundles lie is known only when the session has fetched its configuration.
void GameDrovikAssetLoader::OnInjected() {
  SetCoroutineRunner(runner);
  InitialiseWithoutDownload({Config::Handles().AssetsConfigHandle, "0", ""});
}

}  // namespace lumaro
