/*
 * Registers asset services in three containers by how long they are needed. The bootstrap gets the
 * storage and controller for streamed images, the app gets emoji files and sprite atlases, and the
 * session gets the bundle queue and the loaders that depend on it or on song data. Nothing is
 * resolved here.
 */
#include "game/assets/BindAssetServices.h"

#include "engine/app/Application.h"
#include "game/assets/emoji/FileDetailsLoader.h"
#include "game/assets/emoji/FileDetailsLoadingManager.h"
#include "game/assets/images/StreamableImageController.h"
#include "game/assets/images/StreamingSessionUtils.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/BeatmapDataAssetsLoader.h"
#include "game/assets/streaming/EngineAssetAssetLoader.h"
#include "game/assets/streaming/GameAssetPreloader.h"
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/assets/streaming/StorageInfo.h"
#include "game/assets/streaming/VantorSpriteAtlasController.h"

namespace lumaro {

// The id separates storages of the same type IFileStorage. The folder follows the data path
// directly, so it starts with a slash.
static void BindFolder(DiContainer& container, const char* id, const char* folder) {
  container.BindWithId<IFileStorage>(id).FromInstance(New<FileStorage>(Application::PersistentDataPath() + folder));
}

void BindBootstrapAssetServices(DiContainer& bootstrap) {
  BindFolder(bootstrap, StreamableImageController::StreamableImageStorage, "/streamedimages");
  bootstrap.Bind<StreamableImageController>().And<IStreamableImageController>();
}

void BindAppAssetServices(DiContainer& app) {
  // This id must equal the one under which the emoji loading manager asks for its storage.
  BindFolder(app, "StreamingEmojiStorage", "/streamableemojis");
  app.Bind<StreamableEmojiFileDetailsLoadingManager>();
  app.Bind<VantorSpriteAtlasController>();
}

void BindSessionAssetServices(DiContainer& session) {
  session.Bind<StorageInfo>();
  session.Bind<Signal<AppAssetBundleDownloadActiveChanged>>();
  session.Bind<AppAssetBundleQueue>();
  session.Bind<SongAssetLoader>();
  session.Bind<BeatmapDataAssetsLoader>();
  session.Bind<EngineAssetAssetLoader>();
  session.Bind<StreamingSessionUtils>();
  session.Bind<GameAssetPreloader>();
}

}  // namespace lumaro
