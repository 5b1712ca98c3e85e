/*
 * Registers the component classes of this folder, and two asset base classes, in one call. Unlike
 * AppFeature::RegisterTypes, the list also has AutoChainDetach, SceneContextAsParent and
 * SessionContextAsParent, so a new class may need an entry in both.
 */
#include "game/app/AppComponents.h"

#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/pooling/PooledParticle.h"
#include "game/app/pooling/PoolingSettings.h"

namespace lumaro {

void RegisterAppComponents() {
  RegisterComponents<AppLifeCycleSetup, AutoChainDetach, AutoSignalDetach, DiContext, DiSceneContext, GameSceneContext,
                     PooledParticle, PoolingSettings, SceneContextAsParent, SessionContextAsParent>();
  RegisterAssets<DiEngineInstaller, ParentDiContainerResource>();  // bases that references name
}

}  // namespace lumaro
