#include "game/devtools/autorunner/AutoRunnerFeature.h"

#include "game/devtools/autorunner/MarketingLanguageSelectDialog.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void AutoRunnerFeature::RegisterTypes() {
  RegisterComponents<MarketingLanguageDialogElement, MarketingLanguageSelectDialog>();
}

void AutoRunnerFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<MarketingLanguageSelectDialog>(ScreenLayer::Dialog, 1, assets.MarketingLanguageSelectDialog());
}

}  // namespace lumaro
