#include "game/frontend/options/OptionsFeature.h"

#include "game/frontend/options/LanguageSelectDialog.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

void OptionsFeature::RegisterTypes() {
  RegisterComponents<OptionsDialog, SettingsDialog, SupportDialog, LanguageSelectDialog>();
}

void OptionsFeature::DefineFrontendScreens(ContextScreens& screens) {
  screens.DefineOnDemand<OptionsDialog>(ScreenLayer::Dialog, 9);
  screens.DefineOnDemand<SettingsDialog>(ScreenLayer::Dialog, 10);
  screens.DefineOnDemand<SupportDialog>(ScreenLayer::Dialog, 11);
  screens.DefineOnDemand<LanguageSelectDialog>(ScreenLayer::Dialog, 31);
}

}  // namespace lumaro
