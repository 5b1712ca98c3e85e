/*
 * Finds the one setup object that names the installers, and caches it in _instance. An object
 * given to SetResourceInstance comes first, then the template from the resources, then an empty
 * substitute.
 */
#include "game/app/contexts/AppLifeCycleSetup.h"

#include "core/injection/DiSettings.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"

namespace lumaro {

// Logs only warnings. An error would restart the session, which would log the same error again.

AppLifeCycleSetup& AppLifeCycleSetup::ResourceInstance() {
  // Skipped while _instance refers to a living object, so a setup set beforehand prevents the
  // load.
  if (!*_instance) *_instance = Resources::Load<AppLifeCycleSetup>(RESOURCE_NAME);
  if (!*_instance) {
    Logger::Warn(
        "AppLifeCycleSetup prefab not found in resources folder. Perhaps it was stripped by obb / asset bundling?");
    SceneObject* empty = SceneObject::Create(RESOURCE_NAME);
    // The substitute survives scene loads, so later calls find it and do not repeat the search and
    // the warning.
    KeepAcrossSceneLoads(*empty);
    *_instance = empty->AddComponent<AppLifeCycleSetup>();
  }
  return **_instance;
}

void AppLifeCycleSetup::CheckMultipleInjectable(std::string_view field, const DiEngineInstaller& installer) {
  if (As<const IMultipleInjectable>(&installer)) return;
  Logger::Warn(Concat("AppLifeCycleSetup.", field, " \"", FullName(installer.ClassType().key), "\" must implement ",
                      FullName(KeyOf<IMultipleInjectable>())));
}

}  // namespace lumaro
