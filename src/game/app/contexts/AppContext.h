#pragma once
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// The context with the services that all sessions use: screens, configuration, device, error handling. It exists until
// the process ends.
class AppContext final : public DiContext {
 public:
  // Creates the context if it does not exist; call Exists first in code that runs while the app ends.
  static AppContext& Instance();
  static bool Exists() { return bool(*_instance); }
  void OnCreated() override;

 protected:
  void InstallInstallers() override;

 private:
  static inline Static<Ref<AppContext>> _instance;
};

}  // namespace lumaro
