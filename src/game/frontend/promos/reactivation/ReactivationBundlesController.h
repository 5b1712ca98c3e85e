#pragma once
#include "logic/Systems.h"
#include "model/config/promos.h"

namespace lumaro::logic {
class ReactivationBundleSystem;
class Transaction;
}  // namespace lumaro::logic

namespace lumaro {

class EngineFactory;

// Offers the bundle that a returning player can claim. It looks for a bundle once per session. Both Show functions
// return false if there is nothing to show. Otherwise they call back once, with the transaction of the claim. It is
// null if the claim was rejected or the dialog could not be loaded.
class ReactivationBundlesController final : public Object {
 public:
  bool ShowReactivationBundleIfNeeded(Callback<logic::Transaction*> onComplete);
  // With `debugCheat`, any bundle can be claimed. This works only in developer builds.
  bool ShowReactivationBundle(const Ptr<config::ReactivationBundleTemplate>& bundle,
                              Callback<logic::Transaction*> onComplete, bool debugCheat);
  void CheatSkippedTime() { hasCheckedThisSession = false; }

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<logic::ReactivationBundleSystem> reactivationBundleSystem;

  bool hasCheckedThisSession = false;
};

}  // namespace lumaro
