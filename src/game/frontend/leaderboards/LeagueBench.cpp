#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "game/frontend/leaderboards/GlobalLeaderboardView.h"
#include "game/robot/GameForTests.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "game/ui/lists/FlowListScroll.h"
#include "model/config/events.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.model/social.h"

namespace lumaro {

namespace {

constexpr int kRows = 10'000;

// Measures the league in the complete game, with a long leaderboard that was loaded in one page.
class LongBoard final : public GameTest {
 public:
  LongBoard() {
    SetUp();
    auto& limits = *Ask<config::GameConfig>().leaderboardsConfig;
    limits.maxGlobalLeaderboardRows = limits.countPerFetch = kRows;
    auto& asked = Ask<Signal<GetLeaderboardWithViewsEvent>>();
    asked.RemoveAll();
    asked.Add({&asked, [this](const GetLeaderboardWithViewsEvent& event) { event.ResultCallback(Page()); }});
    Tap("Tabs/League", 5);
  }
  ~LongBoard() override {
    TearDown();
    ResetStatics();
  }

  static void Frame() { FrameLoop::Tick(1 / 60.0f); }
  static GlobalLeaderboardView& View() { return *FindComponents<GlobalLeaderboardView>().at(0); }

 private:
  void TestBody() override {}

  Ptr<commands::LeaderboardWithViews_Resp> Page() {
    auto page = New<commands::LeaderboardWithViews_Resp>();
    for (int place = 0; place < kRows; ++place) {
      auto entry = New<model::PlayerAndScoreTO>();
      entry->player = Ask<SocialPlayers>().CreateMockPlayer(Concat("rival", place));
      entry->score = 10 * (kRows - place);
      page->results.Add(entry);
    }
    return page;
  }
};

// One frame of a fast drag, which brings in a new row about every fifth frame. Limit: 0.2 ms.
void LeagueScrolls(benchmark::State& state) {
  LongBoard game;
  state.counters["rows"] = static_cast<double>(game.View().Entries().size());
  Vec2 finger = Finger::MiddleOf(*game.View().Owner());
  Finger::Touch(TouchPhase::Began, finger);
  const std::int64_t before = allocations;
  for (auto _ : state) {
    finger.y += static_cast<float>(Screen::Height()) / 50;
    Finger::Touch(TouchPhase::Moved, finger);
    game.Frame();
  }
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
  state.counters["reachedRow"] = game.View().GetComponentInChildren<FlowListScroll>()->CalculateHighestVisibleIndex();
  Finger::Touch(TouchPhase::Ended, finger);
}
BENCHMARK(LeagueScrolls)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace lumaro
