#include "game/ui/currency/CurrencyTotalizerElement.h"

#include "engine/tween/Tweens.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

static constexpr float kJump = 1.4f;  // size of the jump animation, relative to the normal size

config::CurrencyDefinition* CurrencyTotalizerElement::Currency() const {
  if (currency.id) return gameConfig->GetCurrencyById(currency.id);
  const config::CommonCurrencies& common = *gameConfig->CommonCurrencies;
  switch (currency.common) {
    case CommonCurrency::Soft: return common.SoftCurrency();
    case CommonCurrency::Hard: return common.HardCurrency();
    case CommonCurrency::Stars: return common.StarsCurrency();
    case CommonCurrency::None: break;
  }
  return nullptr;
}

RectTransform* CurrencyTotalizerElement::IconTransform() const {
  const Icon* icon = GetComponentInChildren<Icon>(/*includeInactive=*/true);
  return As<RectTransform>(icon ? icon->Placement() : Placement());
}

void CurrencyTotalizerElement::OnInjected() {
  if (button) button->AddListener({this, &CurrencyTotalizerElement::HandleSelected});
  InitialiseCurrencyValue();
}

void CurrencyTotalizerElement::OnEnabled() {
  if (updateValueOnEnable && userCurrencies) InitialiseCurrencyValue();
}

void CurrencyTotalizerElement::InitialiseCurrency(const config::CurrencyDefinition* definition) {
  Populate(definition, userCurrencies->GetLastSeenValue(definition));
}

void CurrencyTotalizerElement::Populate(const config::CurrencyDefinition* definition, int amount) {
  currency.id = {definition ? definition->id : 0};
  if (auto* sign = GetComponent<CurrencyElement>()) sign->Setup(definition);
  SetNewValue(amount);
}

void CurrencyTotalizerElement::SetNewValue(int newValue, CurrencyTotaliserSource source) {
  const bool grows = std::exchange(value, newValue) < newValue;
  if (!face) return;
  face->SetText(Lang::Number(value).ToString());
  if (!grows || source != CurrencyTotaliserSource::FromAnimation) return;
  jump.Kill();
  jump =
      ScaleTo(*IconTransform(), {1, 1, 1}, Motion::kBeat.seconds).From(Vec3(kJump, kJump, 1)).Ease(Motion::kBeat.ease);
}

void CurrencyTotalizerElement::InitialiseCurrencyValue() {
  if (Currency()) SetNewValue(userCurrencies->GetLastSeenValue(Currency()));
}

void CurrencyTotalizerElement::UpdateToLatestValues() {
  if (Currency()) SetNewValue(userCurrencies->GetActualValue(Currency()));
}

void CurrencyTotalizerElement::HandleSelected() {
  if (config::PopupText* help = Currency() ? Currency()->HowToGetHelpText() : nullptr)
    eventBus->Fire(ShowInfoPopup{help});
}

}  // namespace lumaro
