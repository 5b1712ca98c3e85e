#include "game/devtools/qa/account/AccountToolsFeature.h"

#include "game/config/Config.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/qa/account/DevLoginLocationPicker.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

namespace {

class LoginEntries final : public MenuEntries {
  void OnInjected() override { AddMenu("QA/Login country", {this, &LoginEntries::OpenLocations}); }

  void OpenLocations() {
    HideConsole();
    if (!FindComponents<DevLoginLocationPicker>().empty()) return;
    const auto show = [](PopupScreen* dialog) {
      if (!dialog) return;
      dialog->SetDestroyOnTransitionOut(true);
      dialog->Enter();
    };
    engineFactory->InstantiateUIDialog<PopupScreen>(
        Config::AssetConfig().GetAssetById("devtools/LoginLocationDialog"), {this, show});
  }

  Inject<EngineFactory> engineFactory;
};

}  // namespace

void AccountToolsFeature::BindSession(DiContainer& session) { session.Bind<LoginEntries>(); }
void AccountToolsFeature::RegisterTypes() { RegisterComponents<DevLoginLocationPicker>(); }

}  // namespace lumaro
