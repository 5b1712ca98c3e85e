#include <benchmark/benchmark.h>

#include "data/ProtoInput.h"
#include "engine/render/DrawList.h"
#include "game/assets/KeptFile.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/news/LiveopsNewsFeedFlowListFiller.h"
#include "game/robot/MeasuredGameForTests.h"
#include "game/services/news/LiveopsNewsController.h"
#include "model/config/game.h"
#include "model/imagestreaming.h"

namespace lumaro {

// Opens the News tab with a feed. Every story has its own picture.
static FlowListScroll& OpenFeed(const MeasuredGame& game, std::size_t storyCount) {
  auto* news = game.Resolve<LiveopsNewsController>();
  game.Resolve<config::GameConfig>()->GetSharedRequirementById("tutorial_over")->requirements.Clear();
  news->RefreshNews();
  const auto shipped = news->ActiveNewsFeedStories();
  const Bytes picture = ReadShippedFile(shipped.back()->Story->image->url);
  for (std::size_t index = shipped.size(); index < storyCount; ++index) {
    const Ptr<NewsFeedStory> copy = DeepCopy(shipped.back()->Story);
    copy->image->id = Concat("picture-", index);
    copy->image->url = "https://example.com/" + copy->image->id;
    (*DiSceneContext::Current)
        ->Container()
        ->Resolve<IFileStorage>("StreamingImageStorage")
        ->Store(picture, copy->image->id);  // as if it had already been downloaded
    copy->id.High64 = index;
    copy->order = -static_cast<int>(index);
    copy->title += Concat(" ", index);
    game.Resolve<newsfeed::NewsFeed>()->NewsFeedStories.Add(copy);
  }
  news->RefreshNews();
  game.Resolve<ICoroutineRunner>()->StartCoroutine(
      game.Resolve<MainMenuController>()->StartSocialFlow(SocialTab::News));
  game.Run(120);
  return *FindComponents<LiveopsNewsFeedFlowListFiller>().at(0)->GetFlowList();
}

// Measures a complete frame without its drawing, while a list of 200 stories scrolls fast.
static void ScrollThroughNews(benchmark::State& state) {
  const MeasuredGame game;
  FlowListScroll& list = OpenFeed(game, 200);
  DrawList drawn;
  float direction = 1;
  for (auto _ : state) {
    if (list.IsAtEnd()) direction = -1;
    if (list.IsAtStart()) direction = 1;
    const Vec2 step{0, direction * 40};
    list.content->SetAnchoredPosition(list.content->AnchoredPosition() + step);
    game.Run(1);
    drawn.Begin(nullptr);
    DrawList::Collecting().Dispatch(drawn);
  }
}
BENCHMARK(ScrollThroughNews)->Iterations(5000)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
