#pragma once
#include "core/injection/DiSettings.h"
#include "game/app/contexts/IDiInstaller.h"

namespace lumaro {

// These two installers bind the services that exist until the process ends: first those that need no configuration,
// then those that need it.
class BootstrapInstaller final : public DiEngineInstaller {
 public:
  void InstallTo(DiEngineContainer& container) override;
  using Authored = Fields<Component>;
};

class AppInstaller final : public DiEngineInstaller {
 public:
  void InstallTo(DiEngineContainer& container) override;
  using Authored = Fields<Component>;
};

// Binds the services of one session, in addition to those of src/logic.
class SessionInstaller final : public DiEngineInstaller, public IMultipleInjectable {
 public:
  void InstallTo(DiEngineContainer& container) override;
  using Authored = Fields<Component>;
};

}  // namespace lumaro
