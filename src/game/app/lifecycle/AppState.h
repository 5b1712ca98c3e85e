#pragma once
#include "data/Ptr.h"
#include "engine/scene/Component.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

// Tells objects that are destroyed late that the app is ending. Other objects may already be destroyed then.
class ApplicationRunningState final : public Component {
 public:
  static bool ApplicationIsRunning() { return *running; }
  static void SetApplicationIsRunning(bool value) { *running = value; }
  void OnCreated() override { SetApplicationIsRunning(true); }
  void OnAppQuit() override { SetApplicationIsRunning(false); }
  void OnDestroyed() override { SetApplicationIsRunning(false); }
  using Authored = Fields<Component>;

 private:
  static inline Static<bool> running;
};

enum class AppStateType { Startup, Frontend, RhythmGame, Restarting };

class AppStateMonitor final : public Object {
 public:
  AppStateType AppState() const { return appState; }
  void StartingFrontend() { appState = AppStateType::Frontend; }
  void StartingRhythmGame() { appState = AppStateType::RhythmGame; }
  void Restarting() { appState = AppStateType::Restarting; }

 private:
  AppStateType appState = AppStateType::Startup;
};

// Dispatched at the start and the end of each long loading process, to measure it.
struct Performance_AppStateChangedEvent {
  enum class Stage {
    LoadingIntoSession,
    LoadedIntoSession,
    LoadingIntoMainMenu,
    LoadedIntoMainMenu,
    LoadingIntoRhythmGame,
    LoadedIntoRhythmGame,
    LoadingIntoFTUESongSelect,
    LoadedIntoFTUESongSelect
  };
  Stage CurrentStage;
  Ptr<config::BeatmapTemplate> Beatmap{};
  std::string PlayId{};
};

}  // namespace lumaro
