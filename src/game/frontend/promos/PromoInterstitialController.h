#pragma once
#include "logic/Systems.h"
#include "model/config/promos.h"

namespace lumaro::logic {
class PromoInterstitialSystem;
}

namespace lumaro {

class EngineFactory;

// Chooses the promo that may be shown now, shows it, and records the showing in the profile.
// The cooldowns and limits are the rules' (logic/promos); this class keeps no state about them.
class PromoInterstitialController final : public Object {
 public:
  using Promo = config::PromoInterstitialTemplate;

  bool ShouldShowInterstitials();
  // False: there is none, and `onComplete` is not called. Otherwise it is called once, with true when the next popup
  // may follow; also when the dialog cannot be loaded.
  bool ShowNextInterstitialIfAvailable(Callback<bool> onComplete);

  Promo* GetNextInterstitialTemplateToShow();
  std::vector<Promo*> PriorityOrderedEnabledInterstitials() const;
  bool IsInterstitialValidForShowing(const Promo* promo) const;
  assets::EngineAsset* GetInterstitialPrefab(const Promo& promo) const;  // its own, else the default one, else none
  void SetPromoInterstitialHasBeenShown(const Promo& promo);

  // A list for developer tools. The choice of the next promo does not read it.
  void AddDebugInterstitialToShow(Promo* promo);
  void RemoveDebugInterstitialToShow(const Promo* promo);
  void ClearDebugInterstitials() { debugInterstitialQueue.clear(); }
  const std::vector<Ptr<Promo>>& DebugInterstitialQueue() const { return debugInterstitialQueue; }

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::PromoInterstitialSystem> promoInterstitialSystem;
  Inject<logic::Requirements> requirements;
  Inject<logic::VexorLegacyClient> vexorClient;

  std::vector<Ptr<Promo>> debugInterstitialQueue;
};

}  // namespace lumaro
