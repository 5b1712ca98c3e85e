#pragma once
#include "model/config/onboarding.h"

namespace lumaro {

// Runs one kind of action of a promo's button. It calls `onComplete` once, unless that is null. The result is 1 if the
// action has opened something outside the menus, and otherwise 0.
class IInterstitialActionItemHandle : public Object {
 public:
  virtual void RunAction(config::InterstitialActionTemplate& actionTemplate, Callback<int> onComplete) = 0;
  virtual void Dispose() {}
};

// Base class for handles of one type of record. For a record of another type the result is 0.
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
