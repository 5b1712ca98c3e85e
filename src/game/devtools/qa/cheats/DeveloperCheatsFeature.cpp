#include "game/devtools/qa/cheats/DeveloperCheatsFeature.h"

#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/qa/cheats/CheatCurrenciesScreen.h"
#include "game/devtools/qa/cheats/CheatCurrencyElement.h"
#include "game/devtools/qa/cheats/CheatEntries.h"
#include "game/devtools/qa/cheats/CheatUtils.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

class CheatCurrenciesEntry final : public MenuEntries {
  void OnInjected() override { AddMenu("Cheats/Currencies", {this, &CheatCurrenciesEntry::Open}); }
  void Open() {
    HideConsole();
    screenManager->RequestScreen<CheatCurrenciesScreen>(
        {this, [](CheatCurrenciesScreen* dialog) {
           if (!dialog || !dialog->CanEnter()) return;
           dialog->Setup();
           dialog->Enter();
         }});
  }

  Inject<ScreenManager> screenManager;
};

}  // namespace

void DeveloperCheatsFeature::BindSession(DiContainer& session) {
  session.UnBind<ICheatUtils>();
  session.Bind<CheatUtils>().And<ICheatUtils>();
  session.Bind<CheatEntries>();
  session.Bind<CheatCurrenciesEntry>();
}

void DeveloperCheatsFeature::RegisterTypes() { RegisterComponents<CheatCurrenciesScreen, CheatCurrencyElement>(); }

void DeveloperCheatsFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<CheatCurrenciesScreen>(ScreenLayer::Debug, 1, assets.CheatCurrenciesScreen());
}

}  // namespace lumaro
