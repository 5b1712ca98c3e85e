#pragma once
#include "logic/Systems.h"
#include "model/config/promos.h"

namespace lumaro::logic {
class PromoInterstitialSystem;
}

namespace lumaro {

class EngineFactory;

// Chooses the next promo, shows it, and records in the profile that it was shown. The cooldowns and limits are
// implemented in src/logic/promos.
class PromoInterstitialController final : public Object {
 public:
  using Promo = config::PromoInterstitialTemplate;

  bool ShouldShowInterstitials();
  // Returns false if there is no promo to show. Then `onComplete` is not called. Otherwise it is called once, even if
  // the dialog cannot be loaded. It receives true if the next popup may follow.
  bool ShowNextInterstitialIfAvailable(Callback<bool> onComplete);

  Promo* GetNextInterstitialTemplateToShow();
  std::vector<Promo*> PriorityOrderedEnabledInterstitials() const;
  bool IsInterstitialValidForShowing(const Promo* promo) const;
  // The promo's own dialog, or the default one; can be null.
  assets::EngineAsset* GetInterstitialPrefab(const Promo& promo) const;
  void SetPromoInterstitialHasBeenShown(const Promo& promo);

  // A list for developer tools. It does not affect which promo is shown next.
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
