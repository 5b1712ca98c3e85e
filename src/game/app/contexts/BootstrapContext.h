#pragma once
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// The context with the services that the app needs first: event bus, preferences, assets, sound. It exists until the
// process ends.
class BootstrapContext final : public DiContext {
 public:
  // Creates the context if it does not exist; call Exists first in code that runs while the app ends.
  static BootstrapContext& Instance();
  static bool Exists() { return bool(*_instance); }
  void OnCreated() override;

 protected:
  void InstallInstallers() override;

 private:
  static inline Static<Ref<BootstrapContext>> _instance;
};

}  // namespace lumaro
