#pragma once
#include "core/prefs/PrefsStorage.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/assets/DrovikAssetLoader.h"

namespace lumaro {

class AudioBankLoader;
class CompanyLogoScreen;
class EngineFactory;
class LoadingScreenController;
class NoxAudio;

// What the first scene brings along for the start.
struct StartupSceneData {
  Ref<lumaro::AppLifeCycleSetup> AppLifeCycleSetup;  // may be missing: the one from the resources serves
  Ref<CompanyLogoScreen> LogoScreen;
  Ref<lumaro::NoxAudio> NoxAudio;
  Ref<TextAsset> InitAudioBank, CompanyLogoBank;  // the logo may be silent
  float WaitSecsBeforeLoadingAtLogo = 0;          // so that its first moves do not stutter
  using Self = StartupSceneData;
  using Authored = Fields<void, &Self::AppLifeCycleSetup, &Self::LogoScreen, &Self::NoxAudio, &Self::InitAudioBank,
                          &Self::CompanyLogoBank, &Self::WaitSecsBeforeLoadingAtLogo>;
};

// Lies in the first scene and starts the game.
class AppStartup final : public Component {
 public:
  static inline Static<std::exception_ptr> Failure;  // why it has quit before the first session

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
