#include "game/ui/currency/CostElement.h"
#include "game/ui/currency/CostElementState.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/testing/SmallGame.h"

namespace lumaro {

static const AddStage prices("prices", [](Stage& stage) {
  UseTexts({"widgets", "texts"});
  static Static<Ref<logic::SmallGame>> game;
  static Static<Ref<logic::VexorContext>> rules;
  *game = New<logic::SmallGame>(New<FixedClock>(DateTime::FromUnixMilliseconds(1'700'000'000'000)));
  *rules = (*game)->NewContext((*game)->NewProfile());
  Ref<logic::UserCurrencies> purse = (*rules)->DiContainer()->Resolve<logic::UserCurrencies>();
  config::CurrencyDefinition *gems = purse->HardCurrencyDefinition(), *coins = purse->SoftCurrencyDefinition();
  purse->Set(gems, 1000, nullptr);
  auto changed = New<Signal<CurrencyChangedEvent>>();
  stage.Services().Bind<config::GameConfig>().FromInstance((*game)->config);
  stage.Services().Bind<logic::UserCurrencies>().FromInstance(purse);
  stage.Services().Bind<Signal<CurrencyChangedEvent>>().FromInstance(changed);

  SceneObject& page = ShowWidgets(
      stage, R"({"name": "Cheap", "use": "widgets/PriceButton"}, {"name": "Dear", "use": "widgets/PriceButton",
        "set": {"CostElement": {"state": "@Dear"}}, "components": [{"type": "CostElementState"}]},
      {"name": "Free", "use": "widgets/PriceButton"}, {"name": "Chip", "use": "widgets/CostChip"}, {"name": "Prize", "use": "widgets/Cost"})");
  auto cost = [&](const char* name) { return PartOf<CostElement>(page, name); };
  CostElement *cheap = cost("Cheap"), *dear = cost("Dear"), *free = cost("Free"), *chip = cost("Chip"),
              *prize = cost("Prize");
  auto sign = [](CostElement* of) {
    return of->GetComponentInChildren<Icon>() ? of->GetComponentInChildren<Icon>()->Shown() : Sign::None;
  };
  auto* state = dear->GetComponent<CostElementState>();
  cheap->Initialise(logic::CurrencyAmounts::Create(*gems, 1000));
  for (CostElement* each : {dear, chip, free}) each->Initialise(logic::CurrencyAmounts::Create(*gems, 1200));
  free->SetAsFree();
  prize->Initialise(coins, 5000);

  stage.Expect("each has its sign", [=] {
    return sign(cheap) == Sign::Gem && sign(prize) == Sign::Coin && sign(free) == Sign::None;
  });
  stage.Expect("and its words", [=] { return Says(dear) == "1,200" && Says(free) == "Free"; });
  stage.Expect("prices above the player's gems are marked", [=] {
    return dear->CantAfford() && chip->CantAfford() && !cheap->CantAfford() &&
           state->GetStateActive(CostElementLook::CantAfford);
  });
  stage.Expect("an amount and a free item never are", [=] { return !prize->CantAfford() && !free->CantAfford(); });
  stage.Step("the player gets 200 gems", [=] {
    purse->Increase(gems, 200, nullptr);
    changed->Dispatch({});
  });
  stage.Expect("now the player can pay", [=] {
    return !dear->CantAfford() && !chip->CantAfford() && state->GetStateActive(CostElementLook::CanAfford) &&
           !state->GetStateActive(CostElementLook::CantAfford);
  });
  stage.Step("the present gets its price back", [=] { free->Initialise(logic::CurrencyAmounts::Create(*gems, 5)); });
  stage.Expect("with its sign", [=] { return sign(free) == Sign::Gem; });
});

}  // namespace lumaro
