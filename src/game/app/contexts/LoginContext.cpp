#include "game/app/contexts/LoginContext.h"

#include "engine/assets/SceneManager.h"
#include "game/app/contexts/AppContext.h"

namespace lumaro {

LoginContext& LoginContext::Create(const Ref<IDiInstaller>& preInstaller) {
  if (Exists())
    throw InvalidOperationError(
        "Not expecting login context to exist already!? call Stop() on previous session before starting a new one.");
  return *DiContext::Create<LoginContext>("LoginContext", {preInstaller}, AppContext::Instance().Container());
}

void LoginContext::OnCreated() {
  *Current = this;
  KeepAcrossSceneLoads(*Owner());
  DiContext::OnCreated();
}

}  // namespace lumaro
