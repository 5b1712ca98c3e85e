#include "game/app/contexts/SessionContext.h"

#include "engine/assets/SceneManager.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/app/contexts/CoroutineRunners.h"
#include "game/app/contexts/LoginContext.h"

namespace lumaro {

SessionContext& SessionContext::Create(const Ref<IDiInstaller>& preInstaller) {
  return Create(preInstaller,
                LoginContext::Exists() ? (*LoginContext::Current)->Container() : AppContext::Instance().Container());
}

SessionContext& SessionContext::Create(const Ref<IDiInstaller>& preInstaller, DiContainer* parent) {
  if (Exists())
    throw InvalidOperationError(
        "Not expecting session to exist already!? call Stop() on previous session before starting a new one.");
  auto& installer = AppLifeCycleSetup::ResourceInstance().SessionInstaller;
  if (installer) AppLifeCycleSetup::CheckMultipleInjectable("SessionInstaller", *installer);
  return *DiContext::Create<SessionContext>("SessionContext", {preInstaller, installer}, parent);
}

void SessionContext::OnCreated() {
  *Current = this;
  KeepAcrossSceneLoads(*Owner());
  DiContext::OnCreated();
}

void SessionContext::InstallInstallers() {
  Container()->Bind<SessionCoroutineRunner>().From<EngineSessionCoroutineRunner>().And<ICoroutineRunner>();
  DiContext::InstallInstallers();
}

DiEngineContainer* SessionContext::CurrentContainer() {
  if (!Exists()) throw InvalidOperationError("No Session context.");
  return (*Current)->Container();
}

}  // namespace lumaro
