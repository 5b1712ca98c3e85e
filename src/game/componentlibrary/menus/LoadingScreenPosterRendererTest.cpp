#include "game/componentlibrary/menus/LoadingScreenPosterRenderer.h"

#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/app/FrameLoop.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/scene/SceneManager.h"
#include "game/app/contexts/DiContext.h"
#include "game/ui/UiFeature.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

TEST(LoadingScreenPosterRenderer, ExistsOnlyWhileItsScreenIsOpen) {
  RegisterEngineComponents();
  UiFeature::RegisterTypes();
  RegisterComponents<LoadingScreenPosterRenderer, LoadingScreenPosterRendererUIExtra>();
  std::vector<TemplateProblem> problems;
  SceneObject* object = Instantiate(*ObjectTemplate::Read(
      R"({"components": [{"type": "LoadingScreenPosterRendererUIExtra", "fields": {"loadingScreenRendererToSpawn": "@Shelf/Poster"}}],
          "children": [{"name": "Shelf", "active": false, "children": [{"name": "Poster", "components": [{"type": "Camera"},
            {"type": "LoadingScreenGDPRUIExtra", "fields": {"toHideDuringGDPR": ["@Shelf/Poster/Logo"]}},
            {"type": "LoadingScreenPosterRenderer", "fields": {"camera": "@Shelf/Poster", "loadingScreenUIExtras": ["@Shelf/Poster"]}}],
            "children": [{"name": "Logo"}]}]}]})",
      "screen", problems));
  ASSERT_TRUE(problems.empty()) << problems[0].message;
  auto* extra = object->GetComponent<LoadingScreenPosterRendererUIExtra>();
  auto* screen = object->AddComponent<LoadingScreen>();
  DiContainer app;
  app.Bind<EventBus>();
  app.Bind<ICoroutineRunner>().From<TaskRunner>();
  app.Bind<DrovikAssetLoader>().FromInstance(SceneObject::Create("loader")->AddComponent<DrovikAssetLoader>());
  app.Initialize();
  DiEngineContainer scene(*DiContext::Create<DiContext>("context", {}), &app);
  scene.Bind<EngineFactory>();
  scene.Initialize();
  scene.Inject(*extra);
  for (int opening = 0; opening < 2; ++opening) {
    extra->AboutToOpen(*screen);
    const std::vector<LoadingScreenPosterRenderer*> posters = FindComponents<LoadingScreenPosterRenderer>();
    ASSERT_EQ(posters.size(), 1u);
    extra->SetVisibleState(LoadingScreenVisibleState::GDPR);
    EXPECT_FALSE(posters[0]->Placement()->Children()[0]->Owner()->ActiveSelf()) << "its own extras are told";
    extra->CloseComplete(*screen);
    FrameLoop::Tick(0.1f);
    EXPECT_TRUE(FindComponents<LoadingScreenPosterRenderer>().empty());
  }
}

}  // namespace lumaro
