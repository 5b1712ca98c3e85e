/*
 * Creates the app's context at first use and keeps it through scene loads. Instance relies on
 * OnCreated to store the new object in _instance while Create runs.
 */
#include "game/app/contexts/AppContext.h"

#include "engine/assets/SceneManager.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/app/contexts/BootstrapContext.h"
#include "game/app/contexts/CoroutineRunners.h"

namespace lumaro {

AppContext& AppContext::Instance() {
  if (!Exists()) {
    AppLifeCycleSetup& setup = AppLifeCycleSetup::ResourceInstance();
    // Without a bootstrap installer there is no bootstrap context, and the app's container is then
    // the topmost.
    DiContainer* parent = setup.BootstrapInstaller ? BootstrapContext::Instance().Container() : nullptr;
    Create<AppContext>("AppContext", {setup.AppInstaller}, parent);
  }
  return **_instance;
}

void AppContext::OnCreated() {
  if (*_instance && *_instance != this) throw InvalidOperationError("Multiple AppContexts detected");
  *_instance = this;
  // Must run for the object to outlive the scene in which it was first needed.
  KeepAcrossSceneLoads(*Owner());
  DiContext::OnCreated();
}

void AppContext::InstallInstallers() {
  // Bound under two names: contexts below may bind their own ICoroutineRunner, but
  // AppCoroutineRunner still leads them to this one.
  Container()->Bind<AppCoroutineRunner>().From<EngineAppCoroutineRunner>().And<ICoroutineRunner>();
  DiContext::InstallInstallers();
}

}  // namespace lumaro
