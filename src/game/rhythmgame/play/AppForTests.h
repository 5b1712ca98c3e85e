#pragma once
// The services of the app that a song needs, for tests that bind a song without the rest of the game.
#include "core/callbacks/EventBus.h"
#include "core/tasks/TaskRunner.h"
#include "data/ConfigHandle.h"
#include "game/app/device/AudioExtensions.h"
#include "game/app/device/DeviceProfile.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/audio/AudioBankLoader.h"
#include "game/audio/NoxAudio.h"
#include "game/config/DeviceSettings.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

template <class Database> void BindDatabaseForTests(DiContainer& app, Database& database) {
  auto handle = New<ConfigHandle<Database>>(database.Root(), database.Root());
  handle->Set(database);
  app.Bind<ConfigHandle<Database>>().FromInstance(handle);
}

// `scene` gets the components among the services. The settings have their defaults, and nothing is written to files.
inline void BindAppForTests(DiContainer& app, SceneObject& scene, config::GameConfig& game,
                            noxaudio::AudioConfig& sounds) {
  app.Bind<EventBus>();
  app.Bind<ICoroutineRunner>().From<TaskRunner>();
  app.Bind<IPrefsStorage>().From<MemoryPrefsStorage>();
  app.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>())).And<DeveloperSettings>();
  BindDatabaseForTests(app, game);
  BindDatabaseForTests(app, sounds);
  app.Bind<AudioInfoDataProvider>();
  app.Bind<DeviceProfile>();
  app.Bind<DrovikAssetLoader>().FromInstance(scene.AddComponent<DrovikAssetLoader>());
  app.Bind<AudioBankLoader>();
  app.Bind<AudioExtensions>();
  app.Bind<NoxAudio>().FromInstanceInjected(scene.AddComponent<NoxAudio>());
}

}  // namespace lumaro
