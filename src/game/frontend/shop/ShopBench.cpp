#include <benchmark/benchmark.h>
#include <unistd.h>
#include <filesystem>
#include "core/testing/CountAllocations.h"
#include "data/ProtoInput.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/app/FrameLoop.h"
#include "game/Launch.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/playsong/PlaySongScreen.h"
#include "game/frontend/shop/ShopScreenDynamicContentElement.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

static void RunFrames(int count) {
  for (int frame = 0; frame < count; ++frame) FrameLoop::Tick(1 / 60.0f);
}

static DiContainer& Menus() { return *(*DiSceneContext::Current)->Container(); }

// Starts the whole game, and opens a shop that is filled up with packs of gems.
static ShopScreenDynamicContentElement& OpenShop(const std::string& dataFolder, std::size_t itemCount) {
  const LaunchOptions options = LaunchOptions::Read({"--headless", "--skip-tutorials", "--data", dataFolder});
  StartApplication(options);
  New<EnginePlayerPrefsStorage>()->SetInt("privacyNoticeAccepted", 1);
  StartGame(options);
  while (FindComponents<PlaySongScreen>().empty()) RunFrames(1);
  RunFrames(180);
  Menus().Resolve<ICoroutineRunner>()->StartCoroutine(Menus().Resolve<MainMenuController>()->StartShopFlow());
  RunFrames(120);

  ShopScreenDynamicContentElement& shelves = *FindComponents<ShopScreenDynamicContentElement>().at(0);
  auto& items = Menus().Resolve<config::GameConfig>()->ShopItems;
  Ptr<config::ShopItemTemplate> pack;
  for (config::ShopItemTemplate& item : items)
    if (item.idLabel == "gems_80") pack = &item;
  for (std::size_t count = shelves.Owner()->GetComponentsInChildren<BaseShopItemElement>().size(); count < itemCount;
       ++count) {
    const Ptr<config::ShopItemTemplate> copy = DeepCopy(pack);
    copy->id += static_cast<std::uint32_t>(count);
    items.Add(copy);
  }
  Menus().Resolve<ShopSystemUpdater>()->MarkDirtyToCheckRefresh();
  Menus().Resolve<ICoroutineRunner>()->StartCoroutine(shelves.UpdateItems());
  RunFrames(600);
  return shelves;
}

// All frames from the request until the shelves stand, with their layout. Then a frame of the shop at rest.
static void BuildShopOf60Items(benchmark::State& state) {
  const std::string dataFolder = std::filesystem::temp_directory_path() / Concat("shop-bench-", getpid());
  ShopScreenDynamicContentElement& shelves = OpenShop(dataFolder, 60);
  for (auto _ : state) {
    Menus().Resolve<ICoroutineRunner>()->StartCoroutine(shelves.UpdateItems());
    while (!shelves.IsFinishedInitialising()) RunFrames(1);
    state.PauseTiming();
    RunFrames(30);
    state.ResumeTiming();
  }
  state.counters["items"] = static_cast<double>(shelves.Owner()->GetComponentsInChildren<BaseShopItemElement>().size());

  RunFrames(600);
  int framesThatAllocate = 0;
  for (int frame = 0; frame < 600; ++frame) {
    const std::int64_t before = allocations;
    RunFrames(1);
    framesThatAllocate += allocations > before;
  }
  state.counters["of_600_resting_frames_allocate"] = framesThatAllocate;
  FrameLoop::Quit();
  std::filesystem::remove_all(dataFolder);
}
BENCHMARK(BuildShopOf60Items)->Iterations(30)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
