#pragma once
#include "game/frontend/seasons/panel/SeasonAssetElement.h"
#include "game/frontend/seasons/panel/SeasonElement.h"

namespace lumaro {

class TimeElement;

// The banner of the season's pass: loads the season panel that the settings name as premiumPassVisualsPrefab.
class Season_PremiumPassElement final : public SeasonAssetElement {
 public:
  void Setup(logic::LiveOpsSeasonTemplate* forSeason);
  lumaro::SeasonElement* SeasonElement() const;  // none until it has loaded

 protected:
  bool OnPlaced(SceneObject& copy) override;

 private:
  Ref<TimeElement> timeLeft;  // may be missing

  Ref<lumaro::SeasonElement> loadedElement;

 public:
  using Authored = Fields<SeasonAssetElement, &Season_PremiumPassElement::timeLeft>;
};

}  // namespace lumaro
