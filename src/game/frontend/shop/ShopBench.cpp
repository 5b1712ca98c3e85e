#include <benchmark/benchmark.h>
#include "core/testing/CountAllocations.h"
#include "data/ProtoInput.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/shop/ShopScreenDynamicContentElement.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/robot/MeasuredGameForTests.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

// Opens a shop with `itemCount` items. Most of them are gem packs.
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

static int FramesThatAllocate(int count) {
  int framesThatAllocate = 0;
  for (int frame = 0; frame < count; ++frame) {
    const std::int64_t before = allocations;
    MeasuredGame::Run(1);
    framesThatAllocate += allocations > before;
  }
  return framesThatAllocate;
}

// Measures all frames from the request until the shop is complete, including the layout. With the argument 0, the shop
// is empty before, as when the player opens it. With 1, the old items are replaced. Then counts how many frames of an
// idle shop allocate memory.
static void BuildShopOf60Items(benchmark::State& state) {
  const bool isFilledAnew = state.range(0) != 0;
  const MeasuredGame game;
  ShopScreenDynamicContentElement& shelves = OpenShop(game, 60);
  for (auto _ : state) {
    state.PauseTiming();
    if (!isFilledAnew) shelves.ClearImmediate();
    game.Run(30);
    state.ResumeTiming();
    game.Resolve<ICoroutineRunner>()->StartCoroutine(shelves.UpdateItems());
    while (!shelves.IsFinishedInitialising()) game.Run(1);
  }
  state.counters["items"] = static_cast<double>(shelves.Owner()->GetComponentsInChildren<BaseShopItemElement>().size());

  // Waits until the music has stopped, which happens when the player does not touch the screen for a while.
  constexpr int kSecondsUntilMusicStops = 130;
  game.Run(60 * kSecondsUntilMusicStops);
  state.counters["of_600_frames_allocate_while_carousels_turn"] = FramesThatAllocate(600);
  for (SongCarouselView* carousel : FindComponents<SongCarouselView>()) carousel->PauseBehaviour(true);
  game.Run(60);
  state.counters["of_600_resting_frames_allocate"] = FramesThatAllocate(600);
}
BENCHMARK(BuildShopOf60Items)->ArgName("filled_anew")->Arg(0)->Arg(1)->Iterations(30)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
