#include "game/frontend/promos/InterstitialActionRunner.h"

#include "game/frontend/promos/InterstitialActionHandles.h"

namespace lumaro {

void InterstitialActionRunner::OnInjected() {
  Register<config::LinkInterstitialActionTemplate>(container->Create<LinkInterstitialActionHandle>());
  Register<config::GoToShopInterstitialActionTemplate>(container->Create<GoToShopInterstitialActionHandle>());
  Register<config::GoToAccountBindingsInterstitialActionTemplate>(
      container->Create<GoToAccountBindingsInterstitialActionHandle>());
}

IInterstitialActionItemHandle* InterstitialActionRunner::GetHandler(
    const config::InterstitialActionTemplate* nodeTemplate) const {
  const auto* handle = nodeTemplate ? templateToHandlerMap.Find(&nodeTemplate->Type()) : nullptr;
  return handle ? handle->get() : nullptr;
}

void InterstitialActionRunner::RunAction(config::InterstitialActionTemplate* actionTemplate, Callback<int> onComplete) {
  if (IInterstitialActionItemHandle* handle = GetHandler(actionTemplate)) {
    handle->RunAction(*actionTemplate, std::move(onComplete));
    return;
  }
  const std::string_view typeName = actionTemplate ? actionTemplate->Type().ShortName() : "NULL";
  Logger::ErrorCh("PromoInterstitials", HandleNotFound, Concat("Interstitial action handle not found for ", typeName));
  if (onComplete) onComplete(0);
}

void InterstitialActionRunner::OnDiDestroyed() {
  for (auto& [type, handle] : templateToHandlerMap) handle->Dispose();
  templateToHandlerMap.clear();
}

}  // namespace lumaro
