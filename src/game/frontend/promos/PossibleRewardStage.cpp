#include "game/frontend/promos/PossibleRewardElement.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/Icon.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

static const AddStage possibleReward("possible reward", [](Stage& stage) {
  const auto gameConfig = DrovikJson::Deserialize<config::GameConfig>(
      R"({"Currencies": [{"id": 1}], "CommonCurrencies": {"HardCurrency_id": 1}})");
  gameConfig->Root().Register(*gameConfig, /*replaceExisting=*/true);
  stage.Services().Bind<config::GameConfig>().FromInstance(gameConfig);
  RegisterComponents<PossibleRewardElement, CurrencyElement>();
  SceneObject& page = ShowWidgets(stage, R"({"name": "Reward", "use": "Managed/promos/PossibleReward"})");
  auto* reward = PartOf<PossibleRewardElement>(page, "Reward");
  stage.Step("gems", [=] { reward->Setup(gameConfig->GetCurrencyById(1)); });
  stage.Expect("shows a gem", [=] { return reward->GetComponent<Icon>()->Shown() == Sign::Gem; });
});

}  // namespace lumaro
