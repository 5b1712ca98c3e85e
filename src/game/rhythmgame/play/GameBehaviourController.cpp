#include "game/rhythmgame/play/GameBehaviourController.h"

#include "core/injection/DiInjector.h"
#include "game/config/AppConfig.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"

namespace lumaro {

void GameBehaviourController::OnInjected() {
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &GameBehaviourController::OnStateChanged);
  eventBus->AddListener<ScoreRecordedEvent>(this, &GameBehaviourController::OnScoreRecorded);
}

void GameBehaviourController::SetupGameBehaviours() {
  for (const Ref<IGameBehaviour>& behaviour : behaviours) behaviour->Dispose();
  behaviours.clear();
  if (const config::FtueConfig* ftue = gameConfig->FtueConfig.get(); ftue && !*AppConfig::SKIP_FTUE)
    for (const GameBehaviourKinds::Kind& kind : kinds->all)
      if (requirements->IsRequirementsMet((ftue->*kind.requirement)())) behaviours.push_back(kind.create(*injector));
  bool softFail = SoftFailEnabled();
  for (const Ref<IGameBehaviour>& behaviour : behaviours) behaviour->Initialise(softFail);
  if (softFail) gameBehaviourOptions->FailOnMiss = gameBehaviourOptions->FailOnWrongTap = false;
}

bool GameBehaviourController::SoftFailEnabled() const {
  switch (developerSettings->DebugSettings_SoftFailOverride.Value()) {
    case SoftFailOverride::ForceOn: return true;
    case SoftFailOverride::ForceOff: return false;
    case SoftFailOverride::NoOverride: break;
  }
  return gameConfig->Gameplay->softFailEnabled;
}

template <class Event>
void GameBehaviourController::ForEach(void (IGameBehaviour::*tell)(const Event&, bool), const Event& event) {
  const IGameBehaviour* blocking = nullptr;
  for (const Ref<IGameBehaviour>& behaviour : behaviours)
    if (!blocking && behaviour->BlockOtherBehaviours()) blocking = behaviour.get();
  for (std::size_t i = 0; i < behaviours.size(); ++i)
    ((*behaviours[i]).*tell)(event, blocking && behaviours[i] != blocking);
}

void GameBehaviourController::OnStateChanged(const GameControllerStateChangedEvent& event) {
  ForEach(&IGameBehaviour::StateChanged, event);
}
void GameBehaviourController::OnScoreRecorded(const ScoreRecordedEvent& event) {
  ForEach(&IGameBehaviour::ScoreRecorded, event);
}
void GameBehaviourController::Tick(const InteractionSnapshotData& data) { ForEach(&IGameBehaviour::Tick, data); }

void GameBehaviourController::Debug_PrintOutStates() const {
  constexpr const char* kChannel = "GameBehaviours";
  Logger::LogCh(kChannel, "GameBehaviourController behaviour options:");
  Logger::LogCh(kChannel, Concat("BlockAndStop:", gameBehaviourOptions->BlockAndStop));
  Logger::LogCh(kChannel, Concat("FailOnMiss:", gameBehaviourOptions->FailOnMiss));
  Logger::LogCh(kChannel, Concat("RewindOnMiss:", gameBehaviourOptions->RewindOnMiss));
  Logger::LogCh(kChannel, Concat("FailOnWrongTap:", gameBehaviourOptions->FailOnWrongTap));
  Logger::LogCh(kChannel, "-");
  Logger::LogCh(kChannel, "GameBehaviourController behaviour states:");
  for (const Ref<IGameBehaviour>& behaviour : behaviours) {
    Logger::LogCh(kChannel, behaviour->Name());
    behaviour->Debug_PrintOutState();
  }
}

}  // namespace lumaro
