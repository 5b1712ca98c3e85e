#pragma once
#include "core/injection/DiSettings.h"
#include "game/app/contexts/IDiInstaller.h"

namespace lumaro {

// What stands until the process ends: before the configuration is read, and after it.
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

// What one session needs beside the rules' own systems.
class SessionInstaller final : public DiEngineInstaller, public IMultipleInjectable {
 public:
  void InstallTo(DiEngineContainer& container) override;
  using Authored = Fields<Component>;
};

}  // namespace lumaro
