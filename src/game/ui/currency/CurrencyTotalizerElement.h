#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class Face;
class UIButton;

enum class CommonCurrency { Soft, Hard, Stars };

// Shows how much the player has of a currency. A tap tells how to get more, where there is something to tell.
class CurrencyTotalizerElement final : public Component {
 public:
  config::CurrencyDefinition* Currency() const;
  int Value() const { return value; }
  void SetNewValue(int value);
  void CountBy(int change);        // the player watches it; several add up
  void InitialiseCurrencyValue();  // what the player has been shown so far
  void UpdateToLatestValues();

  void OnInjected() override;

 private:
  void HandleSelected();
  void ShowValue(int shown);

  Inject<EventBus> eventBus;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserCurrencies> userCurrencies;
  CommonCurrency currency = CommonCurrency::Soft;
  Ref<Face> face;
  Ref<UIButton> button;
  int value = 0;  // at the end of what it counts
  int shown = 0;
  Tween counting;

 public:
  using Authored = Fields<Component, &CurrencyTotalizerElement::currency, &CurrencyTotalizerElement::face, &CurrencyTotalizerElement::button>;
};

}  // namespace lumaro
