#pragma once
#include "game/app/contexts/IDiInstaller.h"

namespace lumaro {

// Names the installer of each level of the app's life. A template of the app, so that another build can have others.
class AppLifeCycleSetup final : public Component {
 public:
  static constexpr auto RESOURCE_NAME = "AppLifecycleSetup";
  // Loaded at first use. Without the resource, or one set by SetResourceInstance, all levels are empty.
  static AppLifeCycleSetup& ResourceInstance();
  static void SetResourceInstance(AppLifeCycleSetup* setup) { *_instance = setup; }

  Ref<DiEngineInstaller> BootstrapInstaller, AppInstaller;
  // injected again for each session and scene: IMultipleInjectable
  Ref<DiEngineInstaller> SessionInstaller, SharedSceneInstaller;

  // For those two: says so in the log when one is not made for that.
  static void CheckMultipleInjectable(std::string_view field, const DiEngineInstaller& installer);

 private:
  static inline Static<Ref<AppLifeCycleSetup>> _instance;

 public:
  using Authored = Fields<Component, &AppLifeCycleSetup::BootstrapInstaller, &AppLifeCycleSetup::AppInstaller,
                          &AppLifeCycleSetup::SessionInstaller, &AppLifeCycleSetup::SharedSceneInstaller>;
};

}  // namespace lumaro
