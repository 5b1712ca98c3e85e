#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/contexts/DiEngineContainer.h"

namespace lumaro {

// Fills the container of a context with its services.
class IDiInstaller {
 public:
  virtual ~IDiInstaller() = default;
  virtual void InstallTo(DiEngineContainer& container) = 0;
};

// One that lies in a scene or a template, where artists and AppLifeCycleSetup refer to it.
class DiEngineInstaller : public Component, public IDiInstaller {};

class DiInstaller : public Object, public IDiInstaller {
 public:
  void InstallTo(DiEngineContainer&) override {}
};

// For binding code that stands where the context is made:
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
