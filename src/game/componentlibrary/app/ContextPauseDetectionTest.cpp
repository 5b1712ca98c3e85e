#include "game/componentlibrary/app/ContextPauseDetection.h"

#include <gtest/gtest.h>

#include "game/app/contexts/GameSceneContext.h"
#include "game/app/contexts/SessionContext.h"

namespace lumaro::AppLifeCycle {

static Static<std::string> pauses;

TEST(ContextPauseDetection, TheSceneHearsOfAPauseAndALongOneRestarts) {
  SessionContext::Create(nullptr).Container()->Bind<Signal<RestartEvent>>();
  DiEngineContainer& scene = *GameSceneContext::Create("scene", Ref<IDiInstaller>()).Container();
  scene.Resolve<Signal<RestartEvent>>()->Add([](RestartEvent) { *pauses += "restart"; });
  scene.Resolve<Signal<PauseResumeOrRestartEvent>>()->Add([](PauseResumeOrRestartEvent event) {
    *pauses += Concat(EnumName(event.Action), " ", event.TimeTaken.Hours(), "h, ");
  });
  auto* detection = SceneObject::Create("detection")->AddComponent<AppPauseResumeRestartDetection>();
  scene.Inject(*detection);

  detection->DebugSetPaused(false);
  detection->DebugDispatchRestarting();
  EXPECT_EQ(std::exchange(*pauses, ""), "Paused 0h, Resumed 5h, ") << "no limit is set";
  detection->RestartAfterDuration = TimeSpan::FromMinutes(30);
  for (bool paused : {true, true, false}) detection->DebugSetPaused(paused);
  detection->DebugDispatchRestarting();
  EXPECT_EQ(*pauses, "Paused 0h, Resumed 0h, Paused 0h, Restarting 5h, restart");
}

}  // namespace lumaro::AppLifeCycle
