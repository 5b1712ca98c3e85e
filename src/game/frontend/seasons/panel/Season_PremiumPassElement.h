#pragma once
#include "game/frontend/seasons/panel/SeasonAssetElement.h"
#include "game/frontend/seasons/panel/SeasonElement.h"

namespace lumaro {

class TimeElement;

// The banner of the season pass. It loads the asset `premiumPassVisualsPrefab` from the season settings. A template can
// have its own banner, which is shown in place of the loaded one.
class Season_PremiumPassElement final : public SeasonAssetElement {
 public:
  void Setup(logic::LiveOpsSeasonTemplate* forSeason);
  lumaro::SeasonElement* SeasonElement() const;  // null until it has loaded
  Callback<> OnLoaded;

 protected:
  Ref<SceneObject> PrefabFor(const Ref<SceneObject>& loaded) override;
  bool OnPlaced(SceneObject& copy) override;

 private:
  // Optional
  Ref<TimeElement> timeLeft;
  Ref<lumaro::SeasonElement> overrideSeasonElementPrefab;

  Ref<lumaro::SeasonElement> loadedElement;

 public:
  using Authored = Fields<SeasonAssetElement, &Season_PremiumPassElement::timeLeft,
                          &Season_PremiumPassElement::overrideSeasonElementPrefab>;
};

}  // namespace lumaro
