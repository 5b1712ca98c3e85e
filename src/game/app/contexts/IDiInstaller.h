#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/contexts/DiEngineContainer.h"

namespace lumaro {

// Binds services to the container of a context.
class IDiInstaller {
 public:
  virtual ~IDiInstaller() = default;
  virtual void InstallTo(DiEngineContainer& container) = 0;
};

// An installer in a scene or a template. AppLifeCycleSetup refers to such installers.
class DiEngineInstaller : public Component, public IDiInstaller {};

class DiInstaller : public Object, public IDiInstaller {
 public:
  void InstallTo(DiEngineContainer&) override {}
};

// Lets the code that creates a context bind services directly:
//   SessionContext::Create(New<DiInstallerCallback>(Callback<DiEngineContainer&>{this, &Startup::BindLogin}));
class DiInstallerCallback final : public Object, public IDiInstaller {
 public:
  explicit DiInstallerCallback(core::Callback<DiEngineContainer&> callback = {}) : Callback(std::move(callback)) {}
  void InstallTo(DiEngineContainer& container) override {
    if (Callback) Callback(container);
  }
  core::Callback<DiEngineContainer&> Callback;
};

}  // namespace lumaro
