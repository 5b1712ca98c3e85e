/*
 * Creates the topmost context at first use: Create gets no parent here, and OnCreated stores the
 * instance and keeps it through scene loads.
 */
#include "game/app/contexts/BootstrapContext.h"

#include "engine/assets/SceneManager.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/app/contexts/CoroutineRunners.h"

namespace lumaro {

BootstrapContext& BootstrapContext::Instance() {
  if (!Exists())
    Create<BootstrapContext>("BootstrapContext", {AppLifeCycleSetup::ResourceInstance().BootstrapInstaller});
  return **_instance;
}

void BootstrapContext::OnCreated() {
  // A second context would split the services between two containers, so it is refused before it
  // installs anything.
  if (*_instance && *_instance != this) throw InvalidOperationError("Multiple BootstrapContexts detected");
  *_instance = this;
  KeepAcrossSceneLoads(*Owner());
  DiContext::OnCreated();
}

void BootstrapContext::InstallInstallers() {
  // The basic runner for this level; the app's context binds its own over it.
  Container()->Bind<ICoroutineRunner>().From<BaseCoroutineRunner>();
  DiContext::InstallInstallers();
}

}  // namespace lumaro
