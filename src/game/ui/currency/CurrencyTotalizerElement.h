#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "logic/Systems.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro {

class Face;
class UIButton;

enum class CommonCurrency { Soft, Hard, Stars, None };  // None: the screen sets the currency
enum class CurrencyTotaliserSource { FromCode, FromAnimation };

// Shows how much the player has of a currency. It plays a short animation when a coin lands in it. A tap can open an
// explanation of how to get more. Counters with a bar or a ring derive from this class.
class CurrencyTotalizerElement : public Component {
 public:
  // Also shows the amount that the player has already seen.
  void InitialiseCurrency(const config::CurrencyDefinition* definition);
  void Populate(const config::CurrencyDefinition* definition, int amount);
  void InitialiseCurrencyValue();  // shows the amount that the player has already seen
  void UpdateToLatestValues();
  int Value() const { return value; }

  virtual config::CurrencyDefinition* Currency() const;
  virtual RectTransform* IconTransform() const;  // coins land here
  virtual void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode);
  virtual void StartCurrencyChange() {}  // called before the first of several simultaneous groups of coins
  virtual void EndCurrencyChange() {}    // called after the last one

  void OnInjected() override;
  void OnEnabled() override;

 protected:
  virtual void HandleSelected();

  Inject<EventBus> eventBus;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserCurrencies> userCurrencies;

 private:
  CommonCurrency currency = CommonCurrency::Soft;
  std::uint32_t currencyId = 0;  // if set, it is used instead of `currency`
  Ref<Face> face;
  Ref<UIButton> button;
  bool updateValueOnEnable = false;
  int value = 0;
  Tween jump;

 public:
  using Authored = Fields<Component, &CurrencyTotalizerElement::currency, &CurrencyTotalizerElement::face,
                          &CurrencyTotalizerElement::button, &CurrencyTotalizerElement::updateValueOnEnable>;
};

}  // namespace lumaro
