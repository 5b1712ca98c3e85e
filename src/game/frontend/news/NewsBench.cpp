#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>

#include "data/ProtoInput.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/app/FrameLoop.h"
#include "engine/render/DrawList.h"
#include "game/Launch.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/assets/KeptFile.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/news/LiveopsNewsFeedFlowListFiller.h"
#include "game/frontend/playsong/PlaySongScreen.h"
#include "game/services/news/LiveopsNewsController.h"
#include "model/config/game.h"
#include "model/imagestreaming.h"

namespace lumaro {

static void RunFrames(int count) {
  for (int frame = 0; frame < count; ++frame) FrameLoop::Tick(1 / 60.0f);
}

// Starts the whole game, and opens its News tab with a feed in which every story has a picture of its own.
static FlowListScroll& OpenFeed(const std::string& dataFolder, std::size_t storyCount) {
  const LaunchOptions options = LaunchOptions::Read({"--headless", "--skip-tutorials", "--data", dataFolder});
  StartApplication(options);
  New<EnginePlayerPrefsStorage>()->SetInt("privacyNoticeAccepted", 1);
  StartGame(options);
  while (FindComponents<PlaySongScreen>().empty()) RunFrames(1);
  RunFrames(180);

  DiContainer& menus = *(*DiSceneContext::Current)->Container();
  auto* news = menus.Resolve<LiveopsNewsController>();
  menus.Resolve<config::GameConfig>()->GetSharedRequirementById("tutorial_over")->requirements.Clear();
  news->RefreshNews();
  const auto shipped = news->ActiveNewsFeedStories();
  const Bytes picture = ReadShippedFile(shipped.back()->Story->image->url);
  for (std::size_t index = shipped.size(); index < storyCount; ++index) {
    const Ptr<NewsFeedStory> copy = DeepCopy(shipped.back()->Story);
    copy->image->id = Concat("picture-", index);
    copy->image->url = "https://example.com/" + copy->image->id;
    menus.Resolve<IFileStorage>("StreamingImageStorage")->Store(picture, copy->image->id);  // as if downloaded before
    copy->id.High64 = index;
    copy->order = -static_cast<int>(index);
    copy->title += Concat(" ", index);
    menus.Resolve<newsfeed::NewsFeed>()->NewsFeedStories.Add(copy);
  }
  news->RefreshNews();
  menus.Resolve<ICoroutineRunner>()->StartCoroutine(
      menus.Resolve<MainMenuController>()->StartSocialFlow(SocialTab::News));
  RunFrames(120);
  return *FindComponents<LiveopsNewsFeedFlowListFiller>().at(0)->GetFlowList();
}

// A whole frame of the game but its drawing, while a feed of 200 stories moves as under a fast finger.
static void ScrollThroughNews(benchmark::State& state) {
  const std::string dataFolder = std::filesystem::temp_directory_path() / Concat("news-bench-", getpid());
  FlowListScroll& list = OpenFeed(dataFolder, 200);
  DrawList drawn;
  float direction = 1;
  for (auto _ : state) {
    if (list.IsAtEnd()) direction = -1;
    if (list.IsAtStart()) direction = 1;
    const Vec2 step{0, direction * 40};
    list.content->SetAnchoredPosition(list.content->AnchoredPosition() + step);
    RunFrames(1);
    drawn.Begin(nullptr);
    DrawList::Collecting().Dispatch(drawn);
  }
  FrameLoop::Quit();
  std::filesystem::remove_all(dataFolder);
}
BENCHMARK(ScrollThroughNews)->Iterations(5000)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
