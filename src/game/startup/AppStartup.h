#pragma once
#include "core/storage/PrefsStorage.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/assets/DrovikAssetLoader.h"

namespace lumaro {

class AudioBankLoader;
class CompanyLogoScreen;
class EngineFactory;
class LoadingScreenController;
class NoxAudio;

// The parts of the first scene that the start needs.
struct StartupSceneData {
  Ref<lumaro::AppLifeCycleSetup> AppLifeCycleSetup;  // null: the one from the resources
  Ref<CompanyLogoScreen> LogoScreen;
  Ref<lumaro::NoxAudio> NoxAudio;
  Ref<TextAsset> InitAudioBank, CompanyLogoBank;  // the logo's bank is optional
  float WaitSecsBeforeLoadingAtLogo = 0;          // so that loading does not disturb the start of the logo's animation
  using Self = StartupSceneData;
  using Authored = Fields<void, &Self::AppLifeCycleSetup, &Self::LogoScreen, &Self::NoxAudio, &Self::InitAudioBank,
                          &Self::CompanyLogoBank, &Self::WaitSecsBeforeLoadingAtLogo>;
};

// A component of the first scene that starts the game.
class AppStartup final : public Component {
 public:
  // The error that ended the game before the first session; null: none.
  static inline Static<std::exception_ptr> Failure;

  void OnCreated() override;
  StartupSceneData sceneData;
  using Authored = Fields<Component, &AppStartup::sceneData>;
};

// Runs everything from the first scene to the first session. It runs once in a process, because a restart only starts a
// new session.
class StartupApp_Command final : public Object {
 public:
  void Execute(const StartupSceneData& startupData);

 private:
  Task<> StartupAppCoroutine();
  Task<> PlayCompanyLogoWhileLoading();
  Task<> SetupAudio();
  Task<> LoadAsyncWhileLogoAnimation();
  void BindConfigs();
  Task<> LoadUi();
  Task<> PreloadAssets(std::vector<std::string> assetIds);
  Task<> ShowLoadingScreen();
  bool NeedToShowGdprPrivacyDialog() const;
  Task<> ShowGDPRPrivacyDialog(Ref<LoadingScreenController> loading);
  void LoadAppContextAndStartSession();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<DiContainer> bootstrapContainer;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<EngineFactory> engineFactory;
  Inject<IPrefsStorage> prefsStorage;
  Inject<AudioBankLoader> audioBankLoader;
  StartupSceneData startupData;
};

}  // namespace lumaro
