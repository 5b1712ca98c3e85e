#include "game/rhythmgame/look/RhythmGameScene.h"

#include "core/injection/DiInjector.h"
#include "engine/scene/Scene.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "model/config/game.h"

namespace lumaro {

void RhythmGameScene::OnCreated() {
  if (!DiSceneContext::Exists()) return;
  auto* injector = (*DiSceneContext::Current)->Container()->Resolve<DiInjector>();
  if (Scene* scene = Owner()->Scene())
    for (SceneObject* root : scene->RootObjects()) injector->Inject(*root);
}

void RhythmGameScene::LateInjectStart() {
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  if (LumaroVisualizer)
    LumaroVisualizer->PositionAndScaleForScreen(
        *gameCamera->Cam(), gameConfig->TopOfFunnelConfig->HUDCircleHeightToScreenHeight,
        RhythmGameHUDUtils::GetCircleCenterYScreenHeightFraction(*gameConfig));
}

void RhythmGameScene::OnDestroyed() {
  if (visualIntensityChangeNotifier) visualIntensityChangeNotifier->RemoveChangeListener(this);
}

void RhythmGameScene::VisualIntensityChanged(int intensityLevel, bool instant) {
  if (LumaroVisualizer) LumaroVisualizer->VisualIntensityChanged(intensityLevel, instant);
  if (RhythmGameSceneBG) RhythmGameSceneBG->VisualIntensityChanged(intensityLevel, instant);
}

}  // namespace lumaro
