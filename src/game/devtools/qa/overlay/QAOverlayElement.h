#pragma once
#include "game/devtools/qa/overlay/PanelRows.h"
#include "logic/Systems.h"
#include "model/vantor.commands.h"

namespace lumaro {

class EngineFactory;
class ICheatUtils;
class ScreenManager;
struct RestartEvent;
namespace logic {
struct RefreshCampaignGachaBoxVisuals;
struct SongCollectionDataChanged;
}  // namespace logic

// The base of the QA overlay's panels. A panel states its rows in Build, and changes the player's profile only by
// commands.
class QAOverlayElement : public Component {
 public:
  void Close();  // folds the overlay away, or unfolds it

  void OnStarted() override;
  void OnEnabled() override;

 protected:
  using CheatType = vantor::commands::CheatType;

  virtual void Build(PanelRows rows) = 0;  // when the panel is shown for the first time
  virtual void Refresh() {}                // after Build, and each time the panel is shown again

  // Runs a cheat, and redraws what it has changed on other screens. A cheat that grants nothing redraws nothing.
  void Cheat(CheatType cheat, int value1, int value2 = 0, std::string string1 = {}, std::int64_t longValue1 = 0);
  void FlushAndRestart();  // waits for the server first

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
  void ShowCurrency(Ptr<config::CurrencyDefinition> currency);

  bool isBuilt = false, isRestarting = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
