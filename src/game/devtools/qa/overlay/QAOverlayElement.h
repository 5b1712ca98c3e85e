#pragma once
#include "game/devtools/qa/overlay/PanelRows.h"
#include "logic/Systems.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

class EngineFactory;
class ICheatUtils;
class ScreenManager;
struct RestartEvent;
namespace logic {
struct RefreshCampaignGachaBoxVisuals;
struct SongCollectionDataChanged;
}  // namespace logic

// The base of the QA overlay's panels. A panel adds its rows in Build. It only changes the player's profile by
// executing commands.
class QAOverlayElement : public Component {
 public:
  void Close();  // folds the overlay, or unfolds it

  void OnStarted() override;
  void OnEnabled() override;

 protected:
  using CheatType = vantor::commands::CheatType;

  virtual void Build(PanelRows rows) = 0;  // called when the panel is shown for the first time
  virtual void Refresh() {}                // called after Build, and each time the panel is shown again

  // Executes a cheat, and updates the screens that show its result. If it gives no reward, only the counters are
  // updated.
  void Cheat(CheatType cheat, int value1, int value2 = 0, std::string string1 = {}, std::int64_t longValue1 = 0);
  void ShowCurrencies();   // updates the counters
  void FlushAndRestart();  // waits until the server has answered all commands

  Inject<DiInjector> injector;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<ICheatUtils> cheatUtils;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ScreenManager> screenManager;
  Inject<Signal<RestartEvent>> restartEventDispatcher;
  Inject<Signal<logic::RefreshCampaignGachaBoxVisuals>> refreshCampaignGachaBoxVisualsEvent;
  Inject<Signal<logic::SongCollectionDataChanged>> collectionChangedEvent;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::VexorLegacyClient> vexorClient;

 private:
  Task<> FlushAndRestartCoroutine();

  bool isBuilt = false, isRestarting = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
