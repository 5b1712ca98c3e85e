#include "game/ui/currency/TotalStarsElement.h"

#include "game/ui/badges/StarElements.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/scoring.h"

namespace lumaro {

void TotalStarsElement::OnInjected() {
  if (currencyTotalizer) currencyTotalizer->Populate(userCurrencies->StarCurrencyDefinition(), 0);
}

void TotalStarsElement::OnStarted() {
  if (!autoRegisterWithCurrencyHud) return;
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [this](CurrencyHUD* loaded) {
         bar = loaded;
         if (bar && autoRegisterWithCurrencyHud) bar->RegisterTotalizer(currencyTotalizer.get());
       }});
}

void TotalStarsElement::Setup(int stars) {
  autoRegisterWithCurrencyHud = false;
  if (bar) bar->UnregisterTotalizer(currencyTotalizer.get());
  if (currencyTotalizer) currencyTotalizer->SetNewValue(stars);
  if (filledStarsElement) filledStarsElement->Setup(stars);
}

void TotalStarsElement::Setup(const config::Grade* grade) {
  if (grade && currencyTotalizer) currencyTotalizer->SetNewValue(grade->starsForAchievingGrade);
  if (filledStarsElement) filledStarsElement->Setup(grade);
}

}  // namespace lumaro
