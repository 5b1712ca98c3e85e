#include "core/collections/ListQueries.h"
#include "engine/assets/Resources.h"
#include "engine/render/gl/Painter.h"
#include "engine/scene/SceneManager.h"
#include "engine/scene/SceneObject.h"
#include "game/frontend/leaderboards/GlobalLeaderboardView.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/frontend/leaderboards/MiniLeaderboardView.h"
#include "game/frontend/profile/looks/UsernameElement.h"
#include "game/frontend/profile/stats/ProfileStatsDataProvider.h"
#include "game/frontend/social/SocialForTests.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "game/ui/lists/FlowListScroll.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/vantor.commands.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace {

class League : public SocialTest {
 protected:
  void Open() {
    Tap("Tabs/Friends");
    Tap("Top/League", 2);
  }
  static GlobalLeaderboardView& View() { return *FindComponents<GlobalLeaderboardView>().at(0); }
  void ScrollToTheEnd() {
    View().GetComponentInChildren<FlowListScroll>()->GoToEnd();
    Wait(1);
  }
};

TEST_F(League, LoadsOnAsThePlayerScrollsUpToItsLimit) {
  Ask<config::GameConfig>().leaderboardsConfig->maxGlobalLeaderboardRows = 60;
  Open();
  Picture("league");
  for (std::size_t rows : {25, 50, 60, 60}) {
    EXPECT_EQ(View().Entries().size(), rows);
    ScrollToTheEnd();
  }
  Tap("Parts/Friends", 2);
  EXPECT_EQ(View().Entries().size(), 25u);
  EXPECT_TRUE(Read("Rows/Row").starts_with("1 | ")) << "another board begins at its top: " << Read("Rows/Row");
  PressBack();
  EXPECT_TRUE(Shown<SocialScreen>());
}

TEST_F(League, ThePlayersRowIsPinnedUntilTheListHasComeToIt) {
  Answer<GetLeaderboardWithViewsEvent>([this](const GetLeaderboardWithViewsEvent& event) {
    auto page = New<commands::LeaderboardWithViews_Resp>();
    for (int place = event.StartIndex + 1; place <= 20; ++place) {
      auto entry = New<model::PlayerAndScoreTO>();
      entry->player = (place == 18 ? Ask<SocialPlayers>().User() : Player(Concat("Rival ", place))).Data();
      entry->score = 1000 - place;
      page->results.Add(entry);
    }
    page->playerLeaderboardInfo = New<model::PlayerLeaderboardInfoTO>();
    page->playerLeaderboardInfo->position = 18;
    page->playerLeaderboardInfo->score = 982;
    event.ResultCallback(page);
  });
  Open();
  Picture("league-pinned");
  EXPECT_EQ(Read("Pinned"), "18 | You | 982 | 0");
  ScrollToTheEnd();
  EXPECT_EQ(Read("Pinned"), "(not there)");
  EXPECT_EQ(Ask<ProfileStatsDataProvider>().UserStatsData()->NormalStats.GlobalPosition, 18);
}

TEST_F(League, TheMiniBoardGlidesToNewRanks) {
  auto rowsOf = [this](std::string_view order) {  // "you" is the star
    LeaderboardRows rows;
    for (char name : order) {
      auto entry =
          New<LeaderboardDataEntry>(name == '*' ? Ask<SocialPlayers>().User() : Player({name}), 9 - rows.size());
      entry->Position = static_cast<int>(rows.size()) + 1;
      rows.push_back(New<LeagueLeaderboardListData>(entry));
      rows.back()->IsUser = name == '*';
    }
    return rows;
  };
  auto shown = [] {
    std::string text;
    for (SceneObject* row : FindAll("Rows/Row"))
      text += Read(*row->GetComponentInChildren<UsernameElement>()->Owner()) + " ";
    return text;
  };
  const Ref<MiniLeaderboardView> prefab = Resources::Load<MiniLeaderboardView>("Managed/leaderboards/MiniBoard");
  auto* board =
      Ask<EngineFactory>().InstantiateFromPrefab(prefab, FindAll("Page/Journey").at(0)->Transform()->Parent());
  board->Setup(rowsOf("ABCD*F"));
  Wait(0.1f);
  EXPECT_EQ(shown(), "A You F ");
  const std::pair<const char*, const char*> changes[] = {
      {"AB*CDF", "A You C "}, {"*ABCDF", "You A B "}, {"FABCD*", "F D You "}};
  for (auto [order, expected] : changes) {
    Ask<ICoroutineRunner>().StartCoroutine(board->AnimateChanges(rowsOf(order)));
    Wait(2);
    EXPECT_EQ(shown(), expected) << order;
  }
  Picture("mini");
}

}  // namespace

}  // namespace lumaro
