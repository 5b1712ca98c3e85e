#pragma once
#include "core/injection/SignalCommand.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/startup/scenes/ContextHolder.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/game.h"

namespace lumaro {

class LumaroVideoAdController;

// The common part of the commands that change to the menus or to a song. It ends the previous scene, runs loading tasks
// at the same time, and reduces the frame rate meanwhile.
class GameSceneChange : public Object {
 protected:
  // Hides the front end, or destroys any other scene.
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

// The base of these commands. Each execution uses a new object.
template <class T>
class ChangeGameSceneContextCommand : public GameSceneChange, public SingleLifespanCommand {
 public:
  virtual void Execute(const T& event) = 0;
};

}  // namespace lumaro
