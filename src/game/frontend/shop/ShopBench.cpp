#include <benchmark/benchmark.h>
#include "core/testing/CountAllocations.h"
#include "data/ProtoInput.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/shop/ShopScreenDynamicContentElement.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/robot/MeasuredGameForTests.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

// Opens a shop that is filled up with packs of gems.
static ShopScreenDynamicContentElement& OpenShop(const MeasuredGame& game, std::size_t itemCount) {
  game.Resolve<ICoroutineRunner>()->StartCoroutine(game.Resolve<MainMenuController>()->StartShopFlow());
  game.Run(120);

  ShopScreenDynamicContentElement& shelves = *FindComponents<ShopScreenDynamicContentElement>().at(0);
  auto& items = game.Resolve<config::GameConfig>()->ShopItems;
  Ptr<config::ShopItemTemplate> pack;
  for (config::ShopItemTemplate& item : items)
    if (item.idLabel == "gems_80") pack = &item;
  for (std::size_t count = shelves.Owner()->GetComponentsInChildren<BaseShopItemElement>().size(); count < itemCount;
       ++count) {
    const Ptr<config::ShopItemTemplate> copy = DeepCopy(pack);
    copy->id += static_cast<std::uint32_t>(count);
    items.Add(copy);
  }
  game.Resolve<ShopSystemUpdater>()->MarkDirtyToCheckRefresh();
  game.Resolve<ICoroutineRunner>()->StartCoroutine(shelves.UpdateItems());
  game.Run(600);
  return shelves;
}

// All frames from the request until the shelves stand, with their layout. Then a frame of the shop at rest.
static void BuildShopOf60Items(benchmark::State& state) {
  const MeasuredGame game;
  ShopScreenDynamicContentElement& shelves = OpenShop(game, 60);
  for (auto _ : state) {
    game.Resolve<ICoroutineRunner>()->StartCoroutine(shelves.UpdateItems());
    while (!shelves.IsFinishedInitialising()) game.Run(1);
    state.PauseTiming();
    game.Run(30);
    state.ResumeTiming();
  }
  state.counters["items"] = static_cast<double>(shelves.Owner()->GetComponentsInChildren<BaseShopItemElement>().size());

  game.Run(600);
  int framesThatAllocate = 0;
  for (int frame = 0; frame < 600; ++frame) {
    const std::int64_t before = allocations;
    game.Run(1);
    framesThatAllocate += allocations > before;
  }
  state.counters["of_600_resting_frames_allocate"] = framesThatAllocate;
}
BENCHMARK(BuildShopOf60Items)->Iterations(30)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
