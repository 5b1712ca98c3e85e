/*
 * Tells the dependency containers which asset classes they can build, with one function for each
 * scope from the bootstrap down to a song. Downloads and caches that serve the whole app are bound
 * early, and the loaders for songs and beatmaps only for a session. BindApp already resolves an
 * object, so BindBootstrap has to come before it. The other functions only register bindings.
 */
#include "game/assets/AssetsFeature.h"

#include "engine/app/Application.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/assets/GameDrovikAssetLoader.h"
#include "game/assets/emoji/FileDetailsLoader.h"
#include "game/assets/emoji/FileDetailsLoadingManager.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/assets/emoji/StreamableSkeleton.h"
#include "game/assets/images/OnDeviceTextureCompression.h"
#include "game/assets/images/StreamableImageController.h"
#include "game/assets/images/StreamingSessionUtils.h"
#include "game/assets/images/TileIconFactory.h"
#include "game/assets/images/VantorStreamableImageControllerSettings.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/BeatmapDataAssetsLoader.h"
#include "game/assets/streaming/EngineAssetAssetLoader.h"
#include "game/assets/streaming/GameAssetPreloader.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/assets/streaming/SongSelectDataDownloadScreen.h"
#include "game/assets/streaming/StorageInfo.h"
#include "game/assets/streaming/VantorSpriteAtlasController.h"
#include "game/assets/templates/VantorPooling.h"
#include "game/config/Config.h"
#include "game/config/DeveloperSettings.h"
#include "model/assets.h"
#include "model/beatmapsconfig.h"

namespace lumaro {

// Several storages share the type IFileStorage, so the id tells them apart, and a class must ask
// with the same id. The folder is appended as it is and needs its leading slash.
static void BindFolder(DiContainer& container, const char* id, const char* folder) {
  container.BindWithId<IFileStorage>(id).FromInstance(New<FileStorage>(Application::PersistentDataPath() + folder));
}

void AssetsFeature::BindBootstrap(DiContainer& bootstrap) {
  // The loader is a component and needs a scene object to live on. It is bound under its base type
  // too, for classes that ask for DrovikAssetLoader.
  AsNewChildGameObject(bootstrap.Bind<GameDrovikAssetLoader>()).And<DrovikAssetLoader>();
  BindFolder(bootstrap, StreamableImageController::StreamableImageStorage, "/streamedimages");
  bootstrap.Bind<VantorStreamableImageControllerSettings>().And<StreamableImageControllerSettings>();
  bootstrap.Bind<StreamableImageController>().And<IStreamableImageController>();
  BindFolder(bootstrap, StreamableEmojiFileDetailsLoadingManager::StreamableEmojiStorage, "/streamableemojis");
  bootstrap.Bind<StreamableEmojiFileDetailsLoadingManager>();
}

void AssetsFeature::BindApp(DiContainer& app) {
  // This runs while bindings are still being made. Both settings must be available to this
  // container by now; the image settings come from BindBootstrap.
  app.Resolve<VantorStreamableImageControllerSettings>()->FollowSwitchesOf(*app.Resolve<DeveloperSettings>());
  app.Bind<VantorSpriteAtlasController>();
  app.Bind<VantorPooling>();
}

void AssetsFeature::BindSession(DiContainer& session) {
  Config& configs = Config::Handles();
  // Binds the tables that the handles hold, not copies, so users see later changes to that data.
  // Both handles must exist before a session is bound.
  session.Bind<assets::AssetsConfig>().FromInstance(Ptr(&configs.AssetConfigHandle->Data()));
  session.Bind<beatmapsconfig::BeatmapsConfig>().FromInstance(Ptr(&configs.BeatmapsConfigHandle->Data()));
  session.Bind<StorageInfo>();
  session.Bind<Signal<AppAssetBundleDownloadActiveChanged>>();
  session.Bind<AppAssetBundleQueue>();
  session.Bind<SongAssetLoader>();
  session.Bind<BeatmapDataAssetsLoader>();
  session.Bind<EngineAssetAssetLoader>();
  session.Bind<StreamingSessionUtils>();
  session.Bind<OnDeviceTextureCompression>();
  session.Bind<GameAssetPreloader>();
  // VantorPooling is bound for the app, the session and the frontend separately, so each of these
  // containers has its own binding.
  session.Bind<VantorPooling>();
}

void AssetsFeature::BindFrontend(DiContainer& frontend) { frontend.Bind<VantorPooling>(); }

void AssetsFeature::BindSong(DiContainer& song) { song.Bind<TileIconFactory>(); }

void AssetsFeature::RegisterTypes() {
  RegisterComponents<GameCamera, SongSelectDataDownloadScreen, StreamableEmoji, StreamableSkeleton>();
}

}  // namespace lumaro
