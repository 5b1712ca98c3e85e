#include "game/app/contexts/GameSceneContext.h"

#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/app/contexts/CoroutineRunners.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/app/contexts/SessionContext.h"

namespace lumaro {

GameSceneContext& GameSceneContext::Create(const std::string& name, const std::vector<Ref<IDiInstaller>>& installers) {
  return *DiContext::Create<GameSceneContext>(name, installers, SessionContext::CurrentContainer());
}

DiContainer* GameSceneContext::GetParentContainer() { return SessionContext::CurrentContainer(); }

void GameSceneContext::InstallInstallers() {
  Container()->Bind<SceneCoroutineRunner>().From<EngineSceneCoroutineRunner>().And<ICoroutineRunner>();
  Container()->Bind<Signal<AppLifeCycle::PauseResumeOrRestartEvent>>();
  auto& shared = AppLifeCycleSetup::ResourceInstance().SharedSceneInstaller;
  if (shared) AppLifeCycleSetup::CheckMultipleInjectable("SharedSceneInstaller:", *shared);
  Install(shared);
  DiSceneContext::InstallInstallers();
}

}  // namespace lumaro
