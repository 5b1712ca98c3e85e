#include "game/devtools/autorunner/AutoRunnerFeature.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/devtools/autorunner/AutoPlay.h"
#include "game/devtools/autorunner/MarketingGachaAutoRunner.h"
#include "game/devtools/autorunner/MarketingGachaSelectDialog.h"
#include "game/devtools/autorunner/MarketingLanguageSelectDialog.h"
#include "game/devtools/autorunner/RemoteControl.h"
#include "game/devtools/autorunner/VantorAutoRunner.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

// The runners are bound to the app, because they continue after a restart of the session.
void AutoRunnerFeature::BindApp(DiContainer& app) {
  app.Bind<VantorAutoRunner>();
  app.Bind<MarketingGachaAutoRunner>();
  app.Bind<AutoPlay>();
  app.Bind<RemoteControl>();
}

void AutoRunnerFeature::RegisterTypes() {
  RegisterComponents<MarketingGachaSelectDialog, MarketingGachaSelectDialogElement, MarketingLanguageDialogElement,
                     MarketingLanguageSelectDialog>();
}

void AutoRunnerFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<MarketingLanguageSelectDialog>(ScreenLayer::Dialog, 1, assets.MarketingLanguageSelectDialog());
  screens.DefineOnDemand<MarketingGachaSelectDialog>(ScreenLayer::Dialog, 1, assets.MarketingGachaSelectDialog());
}

}  // namespace lumaro
