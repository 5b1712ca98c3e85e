#pragma once
#include "core/injection/DiContainer.h"
#include "game/frontend/promos/InterstitialActionHandle.h"

namespace lumaro {

// Runs the action behind a promo's button, with the handle that is registered for the action's record type.
// Every run completes, also one without a handle: a promo may have no other button.
class InterstitialActionRunner final : public Object, public IDiDestroyedHandler {
 public:
  static constexpr int HandleNotFound = 8400;

  void RunAction(config::InterstitialActionTemplate* actionTemplate, Callback<int> onComplete);
  // By the exact type of the record. May return none.
  IInterstitialActionItemHandle* GetHandler(const config::InterstitialActionTemplate* nodeTemplate) const;

  // Replaces an earlier handle of the same record type.
  template <class TTemplate, class THandle> void Register() {
    templateToHandlerMap[&TTemplate::info] = container->Create<THandle>();
  }

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  Inject<DiContainer> container;
  OrderedMap<const TypeInfo*, Ref<IInterstitialActionItemHandle>> templateToHandlerMap;
};

}  // namespace lumaro
