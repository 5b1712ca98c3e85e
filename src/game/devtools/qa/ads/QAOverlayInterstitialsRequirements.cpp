#include "game/devtools/qa/ads/QAOverlayInterstitialsRequirements.h"

#include "core/collections/ListQueries.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/devtools/qa/ads/RequirementTexts.h"
#include "game/frontend/promos/PromoInterstitialController.h"
#include "game/text/SwayLang.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/features/ShopFlags.h"
#include "logic/promos/Promos.h"
#include "logic/requirements/Requirements.h"

namespace lumaro {

void QAOverlayInterstitialsRequirements::Build(PanelRows rows) { list = rows; }

void QAOverlayInterstitialsRequirements::Refresh() {
  DestroyChildren(list->Area(), /*removeFromParent=*/true);
  list->Heading("Promotions");
  AddGlobalRows();
  for (config::PromoInterstitialTemplate& promo : gameConfig->PromoInterstitialTemplates) AddPromo(promo);
  if (Controller())
    list->Button("Clear the developer's list", {this, &QAOverlayInterstitialsRequirements::ClearDebugQueue});
}

void QAOverlayInterstitialsRequirements::AddGlobalRows() {
  if (const auto& settings = gameConfig->PromoInterstitialSettings) {
    RequirementTexts::SetRequirementsText(
        *list, settings->globalShowRequirement.get(), *requirements, /*withPackage=*/false);
    SetCooldownText(*list, settings->cooldownBetweenInterstitials(),
                    promoInterstitialSystem->HasEnoughTimePassedSinceTheLastInterstitial());
  }
  RequirementTexts::SetFeatureFlagText(*list, logic::ShopFlags(*featureFlags).PromoInterstitialsEnabled());
}

void QAOverlayInterstitialsRequirements::AddPromo(config::PromoInterstitialTemplate& promo) {
  PanelRows row = list->Group();
  RequirementTexts::SetEnabledText(row, promo.idLabel, promo.enabled);
  RequirementTexts::SetRequirementsText(row, promo.showRequirement.get(), *requirements, /*withPackage=*/false);
  SetCooldownText(row, promo.cooldown(), promoInterstitialSystem->HasPromoInterstitialCooldownPassed(promo));
  row.Text(Concat("Max Show Count ", promo.maxShowCount, promo.maxShowCount == -1 ? " (unlimited)" : ""));
  RequirementTexts::SetCanShowText(row, promoInterstitialSystem->ShouldShowPromoInterstitial(&promo));
  const auto* controller = Controller();
  if (!controller) return;
  const bool isListed = Exists(controller->DebugInterstitialQueue(), &promo);
  row.Button(isListed ? "Take off the developer's list" : "Put on the developer's list",
             {this, [this, promo = Ptr<config::PromoInterstitialTemplate>(&promo)] { ToggleInDebugQueue(*promo); }});
}

void QAOverlayInterstitialsRequirements::SetCooldownText(PanelRows& rows, TimeSpan cooldown, bool hasPassed) {
  RequirementTexts::Show(
      rows, Concat("Cooldown: ", TimeElement::GenerateTextForTimeSpan(cooldown).ToString()), hasPassed);
}

PromoInterstitialController* QAOverlayInterstitialsRequirements::Controller() const {
  return DiSceneContext::Exists()
             ? (*DiSceneContext::Current)->Container()->Resolve<PromoInterstitialController>()
             : nullptr;
}

void QAOverlayInterstitialsRequirements::ClearDebugQueue() {
  if (auto* controller = Controller()) controller->ClearDebugInterstitials();
  Refresh();
}

void QAOverlayInterstitialsRequirements::ToggleInDebugQueue(config::PromoInterstitialTemplate& promo) {
  auto* controller = Controller();
  if (!controller) return;
  if (Exists(controller->DebugInterstitialQueue(), &promo)) controller->RemoveDebugInterstitialToShow(&promo);
  else controller->AddDebugInterstitialToShow(&promo);
  Refresh();
}

}  // namespace lumaro
