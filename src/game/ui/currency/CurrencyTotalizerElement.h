#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class Face;
class UIButton;

enum class CommonCurrency { Soft, Hard, Stars, None };  // None: its screen says which
enum class CurrencyTotaliserSource { FromCode, FromAnimation };

// Shows how much the player has of a currency, and jumps when a coin lands in it. A tap tells how to get more, where
// there is something to tell. Counters that are bars or rings derive from it.
class CurrencyTotalizerElement : public Component {
 public:
  void InitialiseCurrency(const config::CurrencyDefinition* definition);  // and what the player has been shown of it
  void Populate(const config::CurrencyDefinition* definition, int amount);
  void InitialiseCurrencyValue();  // what the player has been shown so far
  void UpdateToLatestValues();
  int Value() const { return value; }

  virtual config::CurrencyDefinition* Currency() const;
  virtual RectTransform* IconTransform() const;  // where coins land
  virtual void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode);
  virtual void StartCurrencyChange() {}  // before the first of the flocks that are in the air together
  virtual void EndCurrencyChange() {}    // after the last

  void OnInjected() override;
  void OnEnabled() override;

 protected:
  virtual void HandleSelected();

  Inject<EventBus> eventBus;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserCurrencies> userCurrencies;

 private:
  CommonCurrency currency = CommonCurrency::Soft;
  std::uint32_t currencyId = 0;  // goes before it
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
