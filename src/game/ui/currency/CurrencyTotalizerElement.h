#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "game/config/values/RowId.h"
#include "logic/Systems.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro {

class Face;
class UIButton;

enum class CommonCurrency { Soft, Hard, Stars, None };  // None: the screen sets the currency
// The currency of a counter. A template gives one of these words, or the id or name of any currency.
struct CounterCurrency {
  CommonCurrency common = CommonCurrency::Soft;
  RowId id;  // if set, it is used instead of `common`
};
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
  CounterCurrency currency;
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

namespace engine {

template <>
struct ValueKind<lumaro::CounterCurrency> {
  static void Read(const TemplateValue& from, lumaro::CounterCurrency& to, TemplateReferences& references) {
    to = {};
    if (const auto common = EnumParse<lumaro::CommonCurrency>(from.text)) to.common = *common;
    else ValueKind<lumaro::RowId>::Read(from, to.id, references);
  }
  static void Copy(const lumaro::CounterCurrency& from, lumaro::CounterCurrency& to, const Cloning&) { to = from; }
};

}  // namespace engine
