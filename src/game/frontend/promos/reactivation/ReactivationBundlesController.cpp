#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"

#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/promos/Promos.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

bool ReactivationBundlesController::ShowReactivationBundleIfNeeded(Callback<logic::Transaction*> onComplete) {
  if (std::exchange(hasCheckedThisSession, true)) return false;
  return ShowReactivationBundle(
      reactivationBundleSystem->GetClaimableReactivationBundle(), std::move(onComplete), /*debugCheat=*/false);
}

bool ReactivationBundlesController::ShowReactivationBundle(
    const Ptr<config::ReactivationBundleTemplate>& bundle, Callback<logic::Transaction*> onComplete, bool debugCheat) {
  assets::EngineAsset* dialogAsset = gameConfig->UIConfig->Screens->ReactivationDlg();
  if (!bundle || !dialogAsset) return false;
  // While the dialog loads, the player must not leave the home screen. Otherwise it would open over a song.
  const auto lock = std::make_shared<InteractionLock>(*eventBus, "ReactivationBundle");
  const auto show = [bundle, onComplete, debugCheat, lock](UIScreen* screen) {
    lock->End();
    auto* dialog = As<ReactivationBundleDialog>(screen);
    if (!dialog) {
      if (screen) Destroy(screen->Owner());
      if (onComplete) onComplete(nullptr);
      return;
    }
    dialog->Setup(bundle, onComplete, debugCheat);
    dialog->Enter();
  };
  engineFactory->InstantiateUIScreen(dialogAsset, ScreenLayer::Top, {this, show});
  return true;
}

}  // namespace lumaro
