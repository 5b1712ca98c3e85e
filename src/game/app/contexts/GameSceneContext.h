#pragma once
#include "game/app/contexts/DiSceneContext.h"

namespace lumaro {

// The context of a game scene: the front end or a song. Its parent is the session. It ends with its scene.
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

}  // namespace lumaro
