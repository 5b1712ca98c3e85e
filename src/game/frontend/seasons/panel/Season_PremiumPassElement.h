#pragma once
#include "game/frontend/seasons/panel/SeasonAssetElement.h"
#include "game/frontend/seasons/panel/SeasonElement.h"

namespace lumaro {

class TimeElement;

// The banner of the season pass. It loads the asset `premiumPassVisualsPrefab` from the season settings.
class Season_PremiumPassElement final : public SeasonAssetElement {
 public:
  void Setup(logic::LiveOpsSeasonTemplate* forSeason);
  lumaro::SeasonElement* SeasonElement() const;  // null until it has loaded

 protected:
  bool OnPlaced(SceneObject& copy) override;

 private:
  Ref<TimeElement> timeLeft;  // can be null

  Ref<lumaro::SeasonElement> loadedElement;

 public:
  using Authored = Fields<SeasonAssetElement, &Season_PremiumPassElement::timeLeft>;
};

}  // namespace lumaro
