#pragma once
#include "game/app/contexts/IDiInstaller.h"

namespace lumaro {

// Names the installers of the app's contexts. It is a template, so that another build can use other installers.
class AppLifeCycleSetup final : public Component {
 public:
  static constexpr auto RESOURCE_NAME = "AppLifecycleSetup";
  // The template is loaded at the first use. If there is no template and SetResourceInstance was not called, all
  // installers are null.
  static AppLifeCycleSetup& ResourceInstance();
  static void SetResourceInstance(AppLifeCycleSetup* setup) { *_instance = setup; }

  Ref<DiEngineInstaller> BootstrapInstaller, AppInstaller;
  // These two are injected again for each session and scene, so they must be IMultipleInjectable.
  Ref<DiEngineInstaller> SessionInstaller, SharedSceneInstaller;

  // Logs a warning when an installer is not IMultipleInjectable.
  static void CheckMultipleInjectable(std::string_view field, const DiEngineInstaller& installer);

 private:
  static inline Static<Ref<AppLifeCycleSetup>> _instance;

 public:
  using Authored = Fields<Component, &AppLifeCycleSetup::BootstrapInstaller, &AppLifeCycleSetup::AppInstaller,
                          &AppLifeCycleSetup::SessionInstaller, &AppLifeCycleSetup::SharedSceneInstaller>;
};

}  // namespace lumaro
