#include "game/app/AppComponents.h"

#include "game/app/PoolingSettings.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/contexts/SessionContext.h"

namespace lumaro {

void RegisterAppComponents() {
  RegisterComponents<AppLifeCycleSetup, DiContext, DiSceneContext, GameSceneContext, PoolingSettings, SceneContextAsParent, SessionContextAsParent>();
  RegisterAssets<DiEngineInstaller, ParentDiContainerResource>();  // bases that references name
}

}  // namespace lumaro
