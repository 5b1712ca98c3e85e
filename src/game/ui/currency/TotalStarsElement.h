#pragma once
#include "engine/scene/RectTransform.h"
#include "logic/Systems.h"
#include "model/config/scoring.fwd.h"

namespace lumaro {

class CurrencyHUD;
class CurrencyTotalizerElement;
class ScreenManager;
class StarElements;

// Shows a number of stars, optionally with a row of stars. Until Setup is called, it can show the player's own number.
class TotalStarsElement final : public Component {
 public:
  void Setup(int stars);
  void Setup(const config::Grade* grade);  // the number of stars of this grade
  const Ref<RectTransform>& GetMedalFlyDestinationRect() const { return medalFlyDestination; }

  void OnInjected() override;
  void OnStarted() override;

 private:
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<ScreenManager> screenManager;
  Ref<RectTransform> medalFlyDestination;
  Ref<CurrencyTotalizerElement> currencyTotalizer;
  Ref<StarElements> filledStarsElement;
  bool autoRegisterWithCurrencyHud = false;
  Ref<CurrencyHUD> bar;  // removes destroyed counters by itself

 public:
  using Authored = Fields<Component, &TotalStarsElement::medalFlyDestination, &TotalStarsElement::currencyTotalizer,
                          &TotalStarsElement::filledStarsElement, &TotalStarsElement::autoRegisterWithCurrencyHud>;
};

}  // namespace lumaro
