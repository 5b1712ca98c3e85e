#pragma once
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// What serves every session: screens, configuration, the device, error handling. It stands until the process ends.
class AppContext final : public DiContext {
 public:
  static AppContext& Instance();  // made at first use, also while the app ends: ask Exists there
  static bool Exists() { return bool(*_instance); }
  void OnCreated() override;

 protected:
  void InstallInstallers() override;

 private:
  static inline Static<Ref<AppContext>> _instance;
};

}  // namespace lumaro
