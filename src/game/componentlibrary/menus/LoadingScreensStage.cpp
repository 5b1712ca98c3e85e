#include "core/tasks/TaskRunner.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/RenderTexture.h"
#include "game/app/contexts/DiContext.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/componentlibrary/menus/LoadingScreenPosterRenderer.h"
#include "game/componentlibrary/testing/SceneExhibits.h"
#include "game/config/Config.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/testing/NewDatabase.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

// The factory that creates the poster belongs to a context.
struct LoadingServices final : DiInstaller {
  void InstallTo(DiEngineContainer& container) override {
    container.Bind<DrovikAssetLoader>().FromInstance(container.Context().Owner()->AddComponent<DrovikAssetLoader>());
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.Bind<EngineFactory>();
  }
};

// Both kinds of tips come from the game's configuration.
static void ProvideTips() {
  Config& configs = Config::Handles();
  configs.LangConfigHandle->Set(Lang::Config());
  const auto game = NewDatabase<config::GameConfig>(configs.Root);
  game->LoadingTips = New<config::LoadingTips>(configs.Root);
  game->LoadingTips->TipsLoc_id = {"tip-warm-cool", "tip-streak", "tip-holds", "tip-early-late", "tip-pause"};
  configs.GameConfigHandle->Set(*game);
}

static const AddStage loading("loading screens for templates", [](Stage& stage) {
  UseTexts({"texts"});
  ProvideTips();
  PrepareScenes();
  Resources::Provide("stages/Poster", RenderTexture::Create(460, 460, /*depthBits=*/16));
  DiContainer& services = stage.Services();
  services.Bind<EventBus>();
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<EngineFactory>().FromInstance(
      DiContext::Create<DiContext>("Context", {New<LoadingServices>()})->Container()->Resolve<EngineFactory>());
  SceneObject& page = ShowExhibits(
      stage,
      {{"LoadingScreenPosterRenderer",
        R"("components": [{"type": "LoadingScreen", "fields": {"AnimateInDefault": "@Fade", "AnimateOutDefault": "@Fade", "uiExtras": ["@Poster"]}}], "children": [
          {"name": "Fade", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}}}]},
          {"name": "Poster", "rect": {"sizeDelta": [460, 460]}, "components": [{"type": "RawImage", "fields": {"texture": "stages/Poster"}},
            {"type": "LoadingScreenPosterRendererUIExtra", "fields": {"loadingScreenRendererToSpawn": "@Shelf/Scene"}}]},
          {"name": "Shelf", "active": false, "children": [{"name": "Scene", "components": [{"type": "ExhibitScene"},
            {"type": "LoadingScreenGDPRUIExtra", "fields": {"toHideDuringGDPR": ["@Shelf/Scene/Tower/Ball"]}},
            {"type": "LoadingScreenPosterRenderer", "fields": {"camera": "@Shelf/Scene/Eye", "renderTexture": "stages/Poster", "loadingScreenUIExtras": ["@Shelf/Scene"]}}], "children": [
            {"name": "Eye", "transform": {"position": [0, 0, -6]}, "components": [{"type": "Camera", "fields": {"order": -1, "fieldOfView": 40, "farClip": 30, "background": "#3A2F6BFF"}}]},
            {"name": "Tower", "components": [{"type": "ConstantRotator", "fields": {"RotationSpeed": [0, 60, 0]}}], "children": [
              {"use": "stages/Box", "transform": {"position": [0, -1, 0], "scale": [2, 1, 2]}}, {"use": "stages/Box", "transform": {"scale": [1.4, 1, 1.4]}},
              {"name": "Ball", "use": "stages/Ball", "transform": {"position": [0, 1, 0]}}]}]}]}])"},
       {"LoadingTips",
        R"("children": [{"name": "Tip", "use": "widgets/BodyText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
          "set": {"SwayText": {"alignment": "Center"}}, "components": [{"type": "LoadingTips", "fields": {"LoadingTip": "@Tip"}}]}])"}},
      /*height=*/460);

  auto* screen = PartOf<LoadingScreen>(page, "LoadingScreenPosterRenderer");
  screen->Initialise();
  const auto hasPoster = [] { return !FindComponents<LoadingScreenPosterRenderer>().empty(); };
  stage.Step("a loading screen opens", [=] { StartAsync(screen->EnterCoroutine()); });
  stage.Wait(0.5f);
  stage.Expect("a camera draws its poster", hasPoster);
  stage.Step("the privacy notice covers it", [=] { screen->SetVisibleState(LoadingScreenVisibleState::GDPR); });
  stage.Expect("the poster hides its ball", [] {
    return !FindInChildren(*FindComponents<LoadingScreenPosterRenderer>().at(0)->Owner(), "Ball")->ActiveSelf();
  });
  stage.Step("and no longer", [=] { screen->SetVisibleState(LoadingScreenVisibleState::Default); });
  SceneObject* tip = FindInChildren(page, "Tip");
  for (int i = 0; i < 3; ++i)
    stage.Step("the tip appears again", [=] {
      tip->SetActive(false);
      tip->SetActive(true);
    });
  stage.Step("the screen closes", [=] { StartAsync(screen->CloseCoroutine(/*onComplete=*/{})); });
  stage.Expect("the poster's scene has gone", [=] { return !hasPoster(); }, /*withinSeconds=*/0.5f);
  stage.Step("and opens again", [=] { StartAsync(screen->EnterCoroutine()); });
});

}  // namespace lumaro
