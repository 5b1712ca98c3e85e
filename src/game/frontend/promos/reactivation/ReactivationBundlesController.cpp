#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"

#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"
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
  const auto show = [bundle, onComplete, debugCheat](ReactivationBundleDialog* dialog) {
    if (!dialog) {
      if (onComplete) onComplete(nullptr);
      return;
    }
    dialog->Setup(bundle, onComplete, debugCheat);
    dialog->Enter();
  };
  engineFactory->InstantiateUITopDialog<ReactivationBundleDialog>(dialogAsset, {this, show});
  return true;
}

}  // namespace lumaro
