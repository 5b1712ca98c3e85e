#include "game/frontend/promos/PromoInterstitialController.h"

#include "game/frontend/promos/PromoInterstitialDialog.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/promos/Promos.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

bool PromoInterstitialController::ShouldShowInterstitials() {
  if (!logic::ShopFlags(*featureFlags).PromoInterstitialsEnabled()) return false;
  const auto& settings = gameConfig->PromoInterstitialSettings;
  return !settings || requirements->IsRequirementsMet(settings->globalShowRequirement.get());
}

bool PromoInterstitialController::ShowNextInterstitialIfAvailable(Callback<bool> onComplete) {
  const Ptr<Promo> promo = GetNextInterstitialTemplateToShow();
  if (!promo) return false;
  const auto show = [this, promo, onComplete](PromoInterstitialDialog* dialog) {
    if (!dialog) {
      if (onComplete) onComplete(/*continueWithPopupFlow=*/true);
      return;
    }
    dialog->Setup(promo, onComplete);
    dialog->Enter();
    SetPromoInterstitialHasBeenShown(*promo);
  };
  engineFactory->InstantiateUITopDialog<PromoInterstitialDialog>(GetInterstitialPrefab(*promo), {this, show});
  return true;
}

config::PromoInterstitialTemplate* PromoInterstitialController::GetNextInterstitialTemplateToShow() {
  if (!promoInterstitialSystem->HasEnoughTimePassedSinceTheLastInterstitial()) return nullptr;
  for (Promo* promo : PriorityOrderedEnabledInterstitials())
    if (promoInterstitialSystem->ShouldShowPromoInterstitial(promo)) return promo;
  return nullptr;
}

std::vector<config::PromoInterstitialTemplate*> PromoInterstitialController::PriorityOrderedEnabledInterstitials()
    const {
  std::vector<Promo*> promos;
  for (Promo& promo : gameConfig->PromoInterstitialTemplates)
    if (IsInterstitialValidForShowing(&promo)) promos.push_back(&promo);
  SortStable(promos, [](const Promo* a, const Promo* b) { return a->sortOrder <=> b->sortOrder; });
  return promos;
}

bool PromoInterstitialController::IsInterstitialValidForShowing(const Promo* promo) const {
  return promo && promo->enabled && GetInterstitialPrefab(*promo);
}

assets::EngineAsset* PromoInterstitialController::GetInterstitialPrefab(const Promo& promo) const {
  if (promo.prefab()) return promo.prefab();
  const auto& settings = gameConfig->PromoInterstitialSettings;
  return settings ? settings->defaultDialogPrefab() : nullptr;
}

void PromoInterstitialController::SetPromoInterstitialHasBeenShown(const Promo& promo) {
  auto audit = New<vantor::commands::SetPromoInterstitialSeen_VexorAudit>(gameConfig->Root());
  audit->PromoInterstitial_id = promo.id;
  vexorClient->Execute(audit);
}

void PromoInterstitialController::AddDebugInterstitialToShow(Promo* promo) {
  if (!promo) return;
  RemoveDebugInterstitialToShow(promo);
  debugInterstitialQueue.push_back(promo);
}

void PromoInterstitialController::RemoveDebugInterstitialToShow(const Promo* promo) {
  if (!promo) return;
  std::erase_if(debugInterstitialQueue, [id = promo->id](const Ptr<Promo>& queued) { return queued->id == id; });
}

}  // namespace lumaro
