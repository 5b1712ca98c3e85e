#pragma once
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// What the app needs before anything else: the event bus, preferences, assets, sound. It stands until the process ends.
class BootstrapContext final : public DiContext {
 public:
  static BootstrapContext& Instance();  // made at first use, also while the app ends: ask Exists there
  static bool Exists() { return bool(*_instance); }
  void OnCreated() override;

 protected:
  void InstallInstallers() override;

 private:
  static inline Static<Ref<BootstrapContext>> _instance;
};

}  // namespace lumaro
