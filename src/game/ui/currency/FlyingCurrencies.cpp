#include "game/ui/currency/FlyingCurrencies.h"

#include "game/assets/templates/VantorPooling.h"
#include "game/ui/currency/FlyingCurrenciesAnimator.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/GameCanvas.h"
#include "model/config/game.h"
#include "model/config/scoring.h"
#include "model/config/songs.h"

namespace lumaro {

static constexpr int kMostCoinsKeptReady = 5;

static std::vector<config::FlyingCurrencyDefinition*> FlocksInUse(config::GameConfig& game) {
  std::vector<config::FlyingCurrencyDefinition*> flocks;
  auto add = [&](std::initializer_list<config::FlyingCurrencyDefinition*> some) {
    for (auto* flock : some)
      if (flock && !std::ranges::count(flocks, flock)) flocks.push_back(flock);
  };
  for (config::CurrencyDefinition& currency : game.Currencies)
    if (!currency.deprecated)
      add({currency.flyingCurrenciesSmallPile(), currency.flyingCurrenciesMediumPile(),
           currency.flyingCurrenciesLargePile()});
  for (config::Grade& grade : game.Grades)
    add({grade.flyingCurrenciesToHolder(), grade.flyingCurrenciesToMainMenuHolder()});
  if (game.SongCollectionSettings) add({game.SongCollectionSettings->HeartFlyingCurrency()});
  return flocks;
}

void FlyingCurrencies::OnInjected() {
  for (config::FlyingCurrencyDefinition* flock : FlocksInUse(*gameConfig))
    coroutineRunner->StartCoroutine(PrePool(flock));
}

Task<> FlyingCurrencies::PrePool(Ptr<config::FlyingCurrencyDefinition> definition) {
  co_await pool->PrePoolCoroutine<FlyingCurrenciesAnimator>(definition->prefab(), definition->PrefabPoolCount);
  if (!definition->ElementPrefab()) co_return;
  co_await pool->PrePoolCoroutine<FlyingCurrencyElement>(
      definition->ElementPrefab(), std::min(kMostCoinsKeptReady, definition->ElementPrefabPoolCount));
}

config::FlyingCurrencyDefinition* FlyingCurrencies::FlockFor(const config::CurrencyDefinition& currency, int gained) {
  config::FlyingCurrencyDefinition* flock = currency.flyingCurrenciesSmallPile();
  if (auto* medium = currency.flyingCurrenciesMediumPile();
      medium && (!flock || gained > currency.flyingCurrenciesSmallCount))
    flock = medium;
  if (auto* large = currency.flyingCurrenciesLargePile();
      large && (!flock || gained > currency.flyingCurrenciesMediumCount))
    flock = large;
  return flock;
}

FlyingCurrenciesAnimator* FlyingCurrencies::AnimateCurrency(FlyingCurrenciesSetup setup) {
  const config::FlyingCurrencyDefinition* definition = setup.FlyingCurrencyDefinition.get();
  auto* flock =
      definition ? pool->TryGetC<FlyingCurrenciesAnimator>(definition->prefab(), gameCanvas->FlyingElementsLayer())
                 : nullptr;
  if (flock) {
    const float speed = definition->SpeedMultiplier * globalSpeedMultiplier;
    if (flock->Setup(setup, speed > 0 ? speed : 1)) {
      coroutineRunner->StartCoroutine(AnimateCurrencyCoroutine(flock, std::move(setup)));
      return flock;
    }
    flock->Cleanup();
    GameObjectPool::Release(flock->Owner().get());
  }
  if (setup.OnComplete) setup.OnComplete();
  return nullptr;
}

bool FlyingCurrencies::MayLeave(const FlyingCurrenciesAnimator& flock) const {
  const auto own = std::ranges::find(turns, &flock, [](const Turn& turn) { return turn.flock.get(); });
  return std::all_of(turns.begin(), own, [&](const Turn& earlier) {
    return earlier.thing == own->thing || !earlier.flock || earlier.flock->HasLeft();
  });
}

Task<> FlyingCurrencies::AnimateCurrencyCoroutine(Ref<FlyingCurrenciesAnimator> flock, FlyingCurrenciesSetup setup) {
  InteractionLock lock;
  if (setup.LockInteractions) lock = InteractionLock(*eventBus, setup.FlyingCurrencyDefinition->idLabel);
  ++numCurrenciesAnimating;
  if (setup.TakesTurns) {
    turns.push_back({flock, setup.FlyingCurrencyDefinition->ElementPrefab()});
    while (flock && !MayLeave(*flock)) co_await NextFrame();
  }
  if (flock) co_await flock->PlayCoroutine();
  std::erase_if(turns, [&](const Turn& turn) { return !turn.flock || turn.flock == flock; });
  --numCurrenciesAnimating;
  if (flock) {
    flock->Cleanup();
    GameObjectPool::Release(flock->Owner().get());
  }
  if (setup.OnComplete) setup.OnComplete();
}

}  // namespace lumaro
