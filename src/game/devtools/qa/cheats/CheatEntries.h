#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "logic/Systems.h"

namespace lumaro {

class ICheatUtils;
class LiveopsNewsRoosters;

// Adds the cheats to the console's menu under "Cheats", with typical amounts.
class CheatEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  void AddSongCheats();
  void AddGenres();
  void AddBoxes();
  void Run(Task<> task) { coroutineRunner->StartCoroutine(std::move(task)); }

  Inject<ICheatUtils> cheatUtils;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveopsNewsRoosters> newsRoosters;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
