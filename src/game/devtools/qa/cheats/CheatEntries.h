#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "logic/Systems.h"

namespace lumaro {

class ICheatUtils;
class LiveopsNewsRoosters;

// The menu folder "Cheats": what the game's rules offer to developers, with usual amounts.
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
