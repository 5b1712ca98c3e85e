#pragma once
#include "logic/Systems.h"
#include "model/config/promos.h"

namespace lumaro::logic {
class ReactivationBundleSystem;
class Transaction;
}  // namespace lumaro::logic

namespace lumaro {

class EngineFactory;

// Offers a returning player the bundle that the rules let them claim. It asks the rules once in a session.
// Both Show functions return false when they show nothing. Otherwise they call back once: with the claim's
// transaction, or with none when the claim was refused or the dialog could not be loaded.
class ReactivationBundlesController final : public Object {
 public:
  bool ShowReactivationBundleIfNeeded(Callback<logic::Transaction*> onComplete);
  // With `debugCheat` the rules of a developer build let the player claim any bundle.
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
