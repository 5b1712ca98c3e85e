#pragma once
#include "core/prefs/PrefsStorage.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/assets/DrovikAssetLoader.h"

namespace lumaro {

class NoxAudio;

// What the first scene brings along for the start.
struct StartupSceneData {
  Ref<lumaro::AppLifeCycleSetup> AppLifeCycleSetup;  // may be missing: the one from the resources serves
  Ref<lumaro::NoxAudio> NoxAudio;
  Ref<TextAsset> InitAudioBank;
  using Authored = Fields<void, &StartupSceneData::AppLifeCycleSetup, &StartupSceneData::NoxAudio, &StartupSceneData::InitAudioBank>;
};

// Lies in the first scene and starts the game.
class AppStartup final : public Component {
 public:
  void OnCreated() override;
  StartupSceneData sceneData;
  using Authored = Fields<Component, &AppStartup::sceneData>;
};

// From the first scene to the first session. It runs once in a process: a restart begins with the session.
class StartupApp_Command final : public Object {
 public:
  void Execute(const StartupSceneData& startupData);

 private:
  Task<> StartupAppCoroutine();
  Task<> LoadUi();
  void LoadAppContextAndStartSession();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<DiContainer> bootstrapContainer;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<IPrefsStorage> prefsStorage;
  StartupSceneData startupData;
};

}  // namespace lumaro
