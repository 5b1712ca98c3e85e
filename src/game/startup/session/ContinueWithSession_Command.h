#pragma once
#include "core/injection/SignalCommand.h"
#include "game/startup/scenes/SceneEvents.h"
#include "model/assets.fwd.h"
#include "model/noxaudio.fwd.h"

namespace lumaro {

class AudioBankLoader;
class ErrorHandling;
class GameAssetPreloader;
class IMusicEQController;
class LoadingScreenControllerSessionContext;
class MusicPlayer;
class SongAssetLoader;
struct FtueTriggerEvent;

// Brings the player from a session that stands into the front end.
class ContinueWithSession_Command final : public SignalCommand<ContinueWithSession_Event> {
 public:
  void Execute(const ContinueWithSession_Event&) override { coroutineRunner->StartCoroutine(Continue()); }

 private:
  Task<> Continue();
  Task<bool> LoadMusicSystem();
  void CheckConfigsBelongTogether() const;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoadingScreenControllerSessionContext> loadingScreens;
  Inject<SongAssetLoader> songAssetLoader;
  Inject<GameAssetPreloader> gameAssetPreloader;
  Inject<MusicPlayer> musicPlayer;
  Inject<IMusicEQController> musicEQController;
  Inject<ErrorHandling> errors;
  Inject<AudioBankLoader> banks;
  Inject<noxaudio::AudioConfig> audioConfig;
  Inject<assets::AssetsConfig> assets;
  Inject<config::GameConfig> gameConfig;
  Inject<songconfig::SongConfig> songConfig;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger{optional};
};

}  // namespace lumaro
