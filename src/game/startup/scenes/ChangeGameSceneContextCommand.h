#pragma once
#include "core/injection/SignalCommand.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/startup/scenes/ContextHolder.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/game.h"

namespace lumaro {

class LumaroVideoAdController;

// What the ways into the front end and into a song share: leaving the scene before, loading side by side, and drawing
// less often meanwhile.
class GameSceneChange : public Object {
 protected:
  // The front end is only hidden, anything else ends.
  void CleanupGameScene();
  Task<> LoadBlankScene();

  void RunParallelTask(Task<> task);
  Task<> WaitForParallelTasks();

  void ReduceFrameRate();
  void RevertFrameRate();

  Inject<config::GameConfig> gameConfig;
  Inject<ContextHolder> contextHolder;
  Inject<EngineFactory> engineFactory;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<MainMenuScenePreloader> mainMenuScenePreloader;
  Inject<LumaroVideoAdController> videoAds;

 private:
  Task<> Count(Task<> task);

  int activeParallelTaskCount = 0;
  std::optional<int> vsyncCountBefore, targetFrameRateBefore;
};

// One way: a new object for each time that it is gone.
template <class T>
class ChangeGameSceneContextCommand : public GameSceneChange, public SingleLifespanCommand {
 public:
  virtual void Execute(const T& event) = 0;
};

}  // namespace lumaro
