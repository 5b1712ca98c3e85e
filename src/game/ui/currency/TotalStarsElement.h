#pragma once
#include "engine/scene/RectTransform.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class CurrencyHUD;
class CurrencyTotalizerElement;
class ScreenManager;
class StarElements;

// A number of stars, perhaps beside a row of them. It may follow the player's own, until it is given a number.
class TotalStarsElement final : public Component {
 public:
  void Setup(int stars);
  void Setup(const config::Grade* grade);  // what it gives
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
  Ref<CurrencyHUD> bar;  // which forgets a destroyed counter by itself

 public:
  using Authored = Fields<Component, &TotalStarsElement::medalFlyDestination, &TotalStarsElement::currencyTotalizer,
                          &TotalStarsElement::filledStarsElement, &TotalStarsElement::autoRegisterWithCurrencyHud>;
};

}  // namespace lumaro
