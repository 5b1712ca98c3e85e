#include "core/collections/ListQueries.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/gl/Painter.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/leaderboards/GlobalLeaderboardView.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/frontend/leaderboards/MiniLeaderboardView.h"
#include "game/frontend/players/looks/UsernameElement.h"
#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/frontend/social/SocialOnlineGameForTests.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/ui/lists/FlowListScroll.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/boxes.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/vantor.liveopsseasonsconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

namespace {

class League : public SocialTest {
 protected:
  void Open() { Tap("Tabs/League", 2); }
  SocialPlayer& Named(const std::string& name) {
    auto record = New<model::PlayerTO>();
    record->clide = record->name = name;
    return Ask<SocialPlayers>().UpdateOrCreatePlayer(record);
  }
  static GlobalLeaderboardView& View() { return *FindComponents<GlobalLeaderboardView>().at(0); }
  // Returns the number of rows, or 0 while the last row's player is still loading. The server's response time varies.
  static std::size_t LoadedRows() {
    const LeaderboardRows& rows = View().Entries();
    return !rows.empty() && rows.back()->Player() ? rows.size() : 0;
  }
};

TEST_F(League, LoadsOnAsThePlayerScrollsUpToItsLimit) {
  const std::string board =
      Ask<logic::LeaderboardNaming>()
          .GetGlobalLeaderboardInfo(config::BeatmapVariantType::Regular, /*friendsOnly=*/false)
          .LeaderboardName;
  for (int place = 1; place <= 70; ++place)
    Other(Concat("Rival", place), Concat("&board=", board, "&score=", 5'000'000 - place, "&stars=", place));
  Ask<config::GameConfig>().leaderboardsConfig->maxGlobalLeaderboardRows = 60;
  Reach("kites", 1);
  Open();
  EXPECT_TRUE(Until([] { return LoadedRows() == 25; }));
  Picture("league");
  EXPECT_TRUE(Read("Rows/Row").starts_with("1 | Rival1 | 4,999,999 | 1")) << Read("Rows/Row");
  EXPECT_EQ(FindAll("Place/Podium").size(), 3u) << "the first three have medals";
  EXPECT_TRUE(Until([] {
    View().GetComponentInChildren<FlowListScroll>()->GoToEnd();
    return LoadedRows() >= 60;
  })) << LoadedRows();
  Wait(1);
  EXPECT_EQ(View().Entries().size(), 60u);
  EXPECT_TRUE(Read("Pinned").starts_with("100% | You")) << Read("Pinned");
  EXPECT_EQ(Ask<ProfileStatsDataProvider>().UserStatsData()->NormalStats.GlobalPosition, 71);
  Tap("Parts/Friends", 2);
  EXPECT_TRUE(Until([] { return LoadedRows() == 1; })) << "another board";
  Tap("Parts/Everybody");
  EXPECT_EQ(View().Entries().size(), 60u);
  EXPECT_TRUE(Exists(View().ActiveElements(), [](const auto& row) { return row->Config()->Position() == 60; }))
      << "the list is where the player has left it";

  Tap("Parts/Friends", 0.05f);
  PressBack();
  Tap("Tabs/League", 2);
  EXPECT_EQ(View().GetComponent<CanvasGroup>()->Alpha(), 1) << "the player has left while it faded in";
  Tap("Top/Back", 2);
  EXPECT_TRUE(IsHome());
}

TEST_F(League, APlayerWithoutAScoreHasNoPlaceYet) {
  Open();
  EXPECT_TRUE(Read("Rows/Row").starts_with("– | You")) << Read("Rows/Row");
  PressBack();
  Tap("Player/Avatar", 2);
  EXPECT_TRUE(Read("Rows/Regular").starts_with("Songs | League | – |")) << Read("Rows/Regular");
}

TEST_F(League, ThePinnedRowMovesIntoTheListWhenThePlayersOwnRowComes) {
  const std::string board =
      Ask<logic::LeaderboardNaming>()
          .GetGlobalLeaderboardInfo(config::BeatmapVariantType::Regular, /*friendsOnly=*/false)
          .LeaderboardName;
  for (int place = 1; place <= 20; ++place)
    Other(Concat("Rival", place), Concat("&board=", board, "&score=", place < 18 ? 5'000'000 - place : place));
  Reach("kites", 1);
  Open();
  Picture("league-pinned");
  auto pinnedHeight = [] { return Finger::MiddleOf(*FindAll("Everybody/Pinned").at(0)).y; };
  const float resting = pinnedHeight();
  FlowListScroll& list = *View().GetComponentInChildren<FlowListScroll>();
  float highest = resting;
  for (int step = 0; step < 300 && !FindAll("Everybody/Pinned").empty(); ++step) {
    highest = std::max(highest, pinnedHeight());
    list.content->SetAnchoredPosition(list.content->AnchoredPosition() + Vec2{0, 12});
    Wait(0.02f);
  }
  EXPECT_GT(highest, resting + 20) << "it moves along before it goes";
  EXPECT_TRUE(FindAll("Everybody/Pinned").empty());

  list.GoToStart();
  EXPECT_TRUE(Until([] { return !FindAll("Everybody/Pinned").empty(); }));
  View().ScrollToPlayer();
  EXPECT_TRUE(Until([] { return View().IsScrolling(); }));
  EXPECT_TRUE(Until([] { return FindAll("Everybody/Pinned").empty(); }));
}

TEST_F(League, SaysThatTheServerIsAwayAndLoadsWhenItIsBack) {
  Reach("kites", 1);
  Wait(1);
  LoseServer();
  Open();
  EXPECT_EQ(Read("Boards"), "The league can’t be reached right now. The game keeps trying.");
  Picture("league-unreachable");
  FindServer();
  EXPECT_TRUE(Until([] {
    EXPECT_TRUE(LoadedRows() == 1 || !FindAll("Everybody/Unreachable").empty()) << "empty rows flash up";
    return LoadedRows() == 1;
  }));
  Wait(0.1f);
  EXPECT_TRUE(FindAll("Everybody/Unreachable").empty());
}

TEST_F(League, AnotherPlayersPassIsMarkedBeforeTheUsersFirstSeason) {
  config::GameConfig& content = Ask<config::GameConfig>();
  for (config::CaseTemplate& each : content.CardBoxes)
    if (each.requirement) content.SeasonSettings->requirement = each.requirement;  // far along the star road
  Restart();
  auto& seasons = Ask<logic::UserSeasons>();
  ASSERT_FALSE(seasons.SeasonEnabled());

  const auto* now = seasons.FindSeasonAtTimeWithoutRequirementChecks(SystemClock::Read());
  const Ref<UsernameElement> prefab = Resources::Load<UsernameElement>("Managed/profile/Name");
  auto* name = Ask<EngineFactory>().InstantiateFromPrefab(prefab, FindAll("Page/Journey").at(0)->Transform());
  for (const std::uint32_t season : {now->id, now->id - 1}) {
    auto record = New<model::PlayerTO>(content.Root());
    record->clide = record->name = "Ann";
    record->visuals = New<model::PlayerVisualsTO>(content.Root());
    record->visuals->premiumSeason_id = season;
    name->Setup(Ask<SocialPlayers>().UpdateOrCreatePlayer(record));
    EXPECT_EQ(!FindAll("Name/Pass").empty(), season == now->id);
  }
}

TEST_F(League, TheMiniBoardGlidesToNewRanks) {
  auto rowsOf = [this](std::string_view order) {  // "*" is the user
    LeaderboardRows rows;
    for (char name : order) {
      auto entry =
          New<LeaderboardDataEntry>(name == '*' ? Ask<SocialPlayers>().User() : Named({name}), 9 - rows.size());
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

  auto nameless = New<model::PlayerTO>();
  nameless->clide = "F";
  Ask<SocialPlayers>().UpdateOrCreatePlayer(nameless);
  EXPECT_EQ(shown(), "No name yet D You ");
}

}  // namespace

}  // namespace lumaro
