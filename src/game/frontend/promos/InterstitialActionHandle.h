#pragma once
#include "model/config/onboarding.h"

namespace lumaro {

// Performs one kind of action behind a promo's button. It calls `onComplete` once, if that is set: with 1 when it has
// opened something outside of the menus' own flows, else with 0.
class IInterstitialActionItemHandle : public Object {
 public:
  virtual void RunAction(config::InterstitialActionTemplate& actionTemplate, Callback<int> onComplete) = 0;
  virtual void Dispose() {}
};

// The base of a handle that takes its own kind of record. A record of another kind completes with 0.
template <class TInterstitialActionType>
class AbstractInterstitialActionTemplateHandleT : public IInterstitialActionItemHandle {
 public:
  void RunAction(config::InterstitialActionTemplate& actionTemplate, Callback<int> onComplete) final {
    if (auto* action = As<TInterstitialActionType>(&actionTemplate)) RunAction(*action, std::move(onComplete));
    else if (onComplete) onComplete(0);
  }

 protected:
  virtual void RunAction(TInterstitialActionType& interstitialAction, Callback<int> onComplete) = 0;
};

}  // namespace lumaro
