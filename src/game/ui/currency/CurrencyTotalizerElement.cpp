#include "game/ui/currency/CurrencyTotalizerElement.h"

#include "engine/tween/Tweens.h"
#include "game/text/Lang.h"
#include "game/ui/UIButton.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/Theme.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

config::CurrencyDefinition* CurrencyTotalizerElement::Currency() const {
  const config::CommonCurrencies& common = *gameConfig->CommonCurrencies;
  switch (currency) {
    case CommonCurrency::Soft: return common.SoftCurrency();
    case CommonCurrency::Hard: return common.HardCurrency();
    case CommonCurrency::Stars: return common.StarsCurrency();
  }
  return nullptr;
}

void CurrencyTotalizerElement::OnInjected() {
  if (button) button->AddListener({this, &CurrencyTotalizerElement::HandleSelected});
  InitialiseCurrencyValue();
}

void CurrencyTotalizerElement::SetNewValue(int newValue) {
  counting.Kill();
  value = newValue;
  ShowValue(value);
}

void CurrencyTotalizerElement::ShowValue(int newlyShown) {
  shown = newlyShown;
  face->SetText(Lang::Number(shown).ToString());
}

void CurrencyTotalizerElement::CountBy(int change) {
  counting.Kill();
  value += change;
  counting = ValueTo(Func<int>(this, [this] { return shown; }), {this, &CurrencyTotalizerElement::ShowValue}, value, Motion::kNumbers.seconds);
  counting.Ease(Motion::kNumbers.ease);
}

void CurrencyTotalizerElement::InitialiseCurrencyValue() { SetNewValue(userCurrencies->GetLastSeenValue(Currency())); }
void CurrencyTotalizerElement::UpdateToLatestValues() { SetNewValue(userCurrencies->GetActualValue(Currency())); }

void CurrencyTotalizerElement::HandleSelected() {
  if (config::PopupText* help = Currency()->HowToGetHelpText()) eventBus->Fire(ShowInfoPopup{help});
}

}  // namespace lumaro
