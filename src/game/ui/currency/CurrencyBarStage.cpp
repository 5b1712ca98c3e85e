#include "game/assets/templates/VantorPooling.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/ui/UiFeature.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/currency/FlyingCurrencyElement.h"
#include "game/ui/currency/PurseForTests.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

namespace {

CurrencyHUD* ShowBar(Stage& stage, Purse& purse) {
  UseWidgets();
  UiFeature::RegisterTypes();
  auto* canvas = Instantiate(*Resources::Load<SceneObject>("Managed/GameCanvas"))->GetComponent<GameCanvas>();
  DiContainer& services = stage.Services();
  services.Bind<config::GameConfig>().FromInstance(purse.game->config);
  services.Bind<logic::UserCurrencies>().FromInstance(purse.currencies);
  services.Bind<DrovikAssetLoader>().FromInstance(purse.CreateLoader());
  services.Bind<GameCanvas>().FromInstance(canvas);
  services.Bind<EventBus>();
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<VantorPooling>();
  services.Bind<FlyingCurrencies>();
  services.Bind<BuyingHelper>().FromNull();  // this stage sells nothing
  auto* bar = stage.Show("Managed/CurrencyHUD")->GetComponent<CurrencyHUD>();
  // a context also does this
  services.Resolve<VantorPooling>()->InstanceCreated.Add(
      {bar, [&services](PooledGameObject* made) {
         for (Component* part : made->Owner()->Components()) services.Inject(*part);
       }});
  bar->Placement()->SetParent(canvas->TopLayer(), /*keepWorldPlacement=*/false);
  // The bar itself counts only gems. Other screens add their counters.
  auto* coins = stage.Show("widgets/CoinChip")->AddComponent<CurrencyTotalizerElement>();
  services.Inject(*coins);
  coins->Populate(purse.currencies->SoftCurrencyDefinition(), 0);
  bar->RegisterTotalizer(coins);
  return bar;
}

int CountFlying(std::string_view thing) {
  return static_cast<int>(std::ranges::count_if(FindComponents<FlyingCurrencyElement>(), [&](const auto* each) {
    return each->ActiveInHierarchy() && each->Owner()->Name().starts_with(thing);
  }));
}

}  // namespace

static const AddStage currencyBar("currency bar", [](Stage& stage) {
  struct Seen {
    int landed = 0, completed = 0, locks = 0;
  };
  static Static<Purse> purse;
  static Static<Seen> seen;
  *seen = {};
  UseTexts({});
  CurrencyHUD* bar = ShowBar(stage, *purse);
  config::CurrencyDefinition *coins = purse->currencies->SoftCurrencyDefinition(),
                             *gems = purse->currencies->HardCurrencyDefinition();
  EventBus& bus = *stage.Services().Resolve<EventBus>();
  bus.AddListener<BeginInteractionLock>([](BeginInteractionLock) { ++seen->locks; });
  bus.AddListener<EndInteractionLock>([](EndInteractionLock) { --seen->locks; });
  auto shows = [bar](config::CurrencyDefinition* currency) { return bar->GetFirstTotalizerElement(currency)->Value(); };
  auto give = [bar](config::CurrencyDefinition* currency, int amount, int before) {
    bar->UpdateCurrency(
        New<logic::CurrencyTransactionStep>(*currency, amount, before),
        {.onSingleElementComplete = [](int, float) { ++seen->landed; },
         .onComplete = [] { ++seen->completed; },
         .lockInteractions = true});
  };

  stage.Wait(0.2f);
  stage.Step("500 coins", [=] { give(coins, 500, 0); });
  stage.Wait(0.6f);
  stage.Expect("nothing counts before it lands", [=] {
    return shows(coins) == 0 && bar->AnimatingCurrency() && seen->locks == 1;
  });
  stage.Step("25 more, meanwhile", [=] { give(coins, 25, 500); });
  stage.Expect("it counts as they land", [=] { return shows(coins) > 100 && shows(coins) < 400; }, /*withinSeconds=*/2);
  stage.Expect("both have arrived", [=] { return !bar->AnimatingCurrency(); }, 2);
  stage.Expect("they add up", [=] { return shows(coins) == 525 && seen->completed == 2 && seen->locks == 0; });
  stage.Expect("a large flock and a small one", [=] { return seen->landed == 6 + 3; });
  stage.Step("the player spends 125", [=] { give(coins, -125, 525); });
  stage.Expect("gone at once", [=] { return shows(coins) == 400 && seen->completed == 3; });
  stage.Step("7 gems", [=] { give(gems, 7, 0); });
  stage.Expect("without a flock they are simply there", [=] {
    return shows(gems) == 7 && seen->completed == 4 && !bar->AnimatingCurrency();
  });
  stage.Step("30 coins and 5 gems at once", [=] {
    gems->set_flyingCurrenciesSmallPile(purse->currencies->StarCurrencyDefinition()->flyingCurrenciesSmallPile());
    give(coins, 30, 400);
    give(gems, 5, 7);
  });
  stage.Wait(0.15f);
  stage.Expect(
      "the gems wait for the coins", [] { return CountFlying("FlyingCoin") > 0 && CountFlying("FlyingGem") == 0; });
  stage.Expect("and then follow them", [] { return CountFlying("FlyingGem") > 0; }, /*withinSeconds=*/1);
  stage.Expect("both have arrived", [=] { return !bar->AnimatingCurrency() && seen->completed == 6; }, 3);
  stage.Step("500 more coins", [=] { give(coins, 500, 430); });
  stage.Expect("some have landed", [=] { return shows(coins) > 500; }, /*withinSeconds=*/2);
  stage.Step("the player spends 100 meanwhile", [=] { give(coins, -100, 930); });
  stage.Expect("the others arrive", [=] { return !bar->AnimatingCurrency(); }, 2);
  stage.Expect("the price stays paid", [=] { return shows(coins) == 830; });
});

}  // namespace lumaro
