#include "game/app/lifecycle/AppState.h"
#include "game/ui/popups/ToasterScreen.h"
#include "game/ui/testing/ScreensOnStage.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

static const AddStage toasts("toasts", [](Stage& stage) {
  RegisterComponents<ToasterScreen, ToasterElement>();
  ScreensOnStage::BindTo(stage);
  stage.Services().Bind<AppStateMonitor>();
  stage.Services().Bind<ToasterManager>();
  ShowWidgets(stage, "");
  ScreensOnStage::Offer<ToasterScreen>(stage);
  Ref<ToasterManager> toaster = stage.Services().Resolve<ToasterManager>();
  Ref<AppStateMonitor> app = stage.Services().Resolve<AppStateMonitor>();
  auto shown = [canvas = stage.Canvas()] {
    auto* toast = canvas->GetComponentInChildren<ToasterElement>();
    return toast ? Says(toast) : "";
  };

  stage.Step("three at once, one of them without words", [=] {
    toaster->AddToQueue("A present is waiting", "Red Kelp Parade is yours as soon as you are back on the home screen.");
    toaster->AddToQueue("Only a title", "");
    toaster->AddToQueue("Friend added", "Mika");
  });
  stage.Wait(1.8f);
  stage.Expect("the first stays for a while", [=] { return shown() == "A present is waiting"; });
  stage.Expect(
      "it can be read, and then the third comes", [=] { return shown() == "Friend added"; },
      /*withinSeconds=*/4);
  stage.Wait(1);
  stage.Expect("and goes", [=] { return shown().empty(); }, 2);
  stage.Step("one during a song", [=] {
    app->StartingRhythmGame();
    toaster->AddToQueue("Mika beat your score", "Paper Kites");
  });
  stage.Wait(1);
  stage.Expect("it waits", [=] { return shown().empty(); });
  stage.Step("the song is over", [=] { app->StartingFrontend(); });
  stage.Expect("now it comes", [=] { return shown() == "Mika beat your score"; }, 0.2f);
});

}  // namespace lumaro
