#pragma once
#include "core/storage/PrefsStorage.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/assets/bundles/BundlesForTests.h"
#include "game/assets/streaming/BeatmapDataAssetsLoader.h"
#include "game/assets/streaming/EngineAssetAssetLoader.h"
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/assets/streaming/StorageInfo.h"
#include "game/assets/streaming/VantorSpriteAtlasController.h"
#include "game/config/DeviceSettings.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

// Creates the session's classes for downloads. The bundles are on a web server of the test.
class StreamingTest : public BundlesTest {
 protected:
  StreamingTest() {
    game->AssetStreaming = New<config::AssetStreamingTemplate>(root);
    game->AssetStreaming->MaxNumConcurrentDownloads = 2;
    game->AssetStreaming->MaxNumConcurrentBytesOfDownloadQueue = 10'000'000;
    handle->Data().config->BundleDownloadAttempts = 1;
    auto gameHandle = New<ConfigHandle<config::GameConfig>>(root, bakedRoot);
    gameHandle->Set(*game);
    container.Bind<config::GameConfig>().FromInstance(game);
    container.Bind<ConfigHandle<config::GameConfig>>().FromInstance(gameHandle);
    container.Bind<IDiUpdater>().FromInstance(loader->Owner()->AddComponent<DiEngineBehaviour>());
    container.Bind<DrovikAssetLoader>().FromInstance(loader);
    container.Bind<DeviceSettings>().FromInstance(settings).And<DeveloperSettings>();
    container.Bind<Signal<AppAssetBundleDownloadActiveChanged>>();
    container.Bind<StorageInfo>();
    container.Bind<AppAssetBundleQueue>();
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.Bind<SongAssetLoader>();
    container.Bind<BeatmapDataAssetsLoader>();
    container.Bind<EngineAssetAssetLoader>();
    container.Bind<VantorSpriteAtlasController>();
    container.Initialize();
    queue = container.Resolve<AppAssetBundleQueue>();
  }
  void TearDown() override { container.Destroy(); }
  // Returns the bundles and their priorities, such as "*a3000 b400"; a star marks a running download.
  std::string Queue() const {
    std::string text;
    for (const auto& each : queue->DownloadQueue())
      text +=
          Concat(text.empty() ? "" : " ", each->IsDownloading ? "*" : "", each->EngineAssetBundle->id, each->Priority);
    return text;
  }

  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  Ref<DeviceSettings> settings = New<DeviceSettings>(New<MemoryPrefsStorage>());
  DiContainer container;
  AppAssetBundleQueue* queue;
};

}  // namespace lumaro
