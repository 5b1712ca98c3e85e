#pragma once
#include "core/injection/DiContainer.h"
#include "game/frontend/promos/InterstitialActionHandle.h"

namespace lumaro {

// Runs the action of a promo's button, with the handle that is registered for the record's type. `onComplete` is always
// called, even if there is no handle, because the promo may have no other button.
class InterstitialActionRunner final : public Object, public IDiDestroyedHandler {
 public:
  static constexpr int HandleNotFound = 8400;

  void RunAction(config::InterstitialActionTemplate* actionTemplate, Callback<int> onComplete);
  // Finds the handle for the exact type of the record. Can return null.
  IInterstitialActionItemHandle* GetHandler(const config::InterstitialActionTemplate* nodeTemplate) const;

  // Replaces an earlier handle for the same type of record.
  template <class TTemplate> void Register(Ref<IInterstitialActionItemHandle> handle) {
    templateToHandlerMap[&TTemplate::info] = std::move(handle);
  }

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  Inject<DiContainer> container;
  OrderedMap<const TypeInfo*, Ref<IInterstitialActionItemHandle>> templateToHandlerMap;
};

}  // namespace lumaro
