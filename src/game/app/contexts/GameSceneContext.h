#pragma once
#include "game/app/contexts/DiSceneContext.h"

namespace lumaro {

// One game scene, the front end or a song. It goes with its scene, and stands below the session.
class GameSceneContext final : public DiSceneContext {
 public:
  static GameSceneContext& Create(const std::string& name, const Ref<IDiInstaller>& installer) {
    return Create(name, std::vector{installer});
  }
  static GameSceneContext& Create(const std::string& name, const std::vector<Ref<IDiInstaller>>& installers);

 protected:
  DiContainer* GetParentContainer() override;
  void InstallInstallers() override;
};

// For a context in a scene that stands below the scene's own.
class SceneContextAsParent final : public ParentDiContainerResource {
 public:
  DiContainer* GetParentContainer() override;
};

}  // namespace lumaro
