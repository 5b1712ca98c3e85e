#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialGameForTests.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/FriendLeaderboards.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "game/services/social/boards/SocialLeaderboards.h"
#include "logic/friends/LeaderboardNaming.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

namespace {

using Scores = std::vector<std::pair<std::string, int>>;

class Leaderboards : public SocialGameTest {
 protected:
  Ptr<BeatmapTemplate> Song() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate(); }
  static std::string Listed(const LeaderboardEntries& entries) {  // "?" stands for an entry that is still loading
    std::string text;
    for (const Ref<LeaderboardDataEntry>& entry : entries)
      text += Concat(
          text.empty() ? "" : " ",
          !entry->Loaded ? "?"
          : entry->Player->Name().empty()
              ? "You"
              : entry->Player->Name());
    return text;
  }
  logic::LeaderboardInfo League(bool friendsOnly) {
    Answer<GetLeaderboardWithViewsEvent>([this](const GetLeaderboardWithViewsEvent& event) { asked.push_back(event); });
    return Ask<logic::LeaderboardNaming>().GetGlobalLeaderboardInfo(config::BeatmapVariantType::Regular, friendsOnly);
  }
  void SendPage(std::size_t request, const Scores& scores) {
    auto page = New<commands::LeaderboardWithViews_Resp>();
    for (const auto& [name, score] : scores) {
      auto entry = New<model::PlayerAndScoreTO>();
      entry->player = Ask<SocialPlayers>().CreateMockPlayer(name);
      entry->player->name = name;
      entry->score = score;
      page->results.Add(entry);
    }
    asked.at(request).ResultCallback(page);
  }

  std::vector<GetLeaderboardWithViewsEvent> asked;
};

TEST_F(Leaderboards, ABoardLoadsOnePageAtATimeAndListsNobodyTwice) {
  auto& boards = Ask<SocialLeaderboards>();
  const logic::LeaderboardInfo league = League(/*friendsOnly=*/false);
  EXPECT_EQ(Listed(boards.TryLoadNext(league, 0).AvailableResults), "? ? ?");
  boards.TryLoadNext(league, 0);
  ASSERT_EQ(asked.size(), 1u);
  SendPage(0, {{"Ann", 9}, {"Bo", 8}});

  EXPECT_EQ(Listed(boards.TryLoadNext(league, /*targetTotalListCount=*/4).AvailableResults), "Ann Bo ? ?");
  SendPage(1, {{"Bo", 10}, {"Cy", 7}});
  boards.TryLoadNext(league, 0);
  EXPECT_EQ(asked.at(2).StartIndex, 4);
  SendPage(2, {});
  EXPECT_EQ(Listed(boards.TryLoadNext(league, 0).AvailableResults), "Bo Ann Cy");
  EXPECT_EQ(asked.size(), 3u) << "an empty page is the end";
}

TEST_F(Leaderboards, ABoardOfFriendsHasThePlayerAndExpiresWithANewFriend) {
  Reach("kites", 1);
  auto& boards = Ask<SocialLeaderboards>();
  const logic::LeaderboardInfo league = League(/*friendsOnly=*/true);
  boards.TryLoadNext(league, 0);
  SendPage(0, {{"Ann", 9'000'000}, {"Bo", 8}});
  EXPECT_EQ(Listed(boards.TryLoadNext(league, 0).AvailableResults), "Ann You Bo ? ? ?");
  EXPECT_EQ(asked.at(1).StartIndex, 2) << "the server has not counted the player";

  EXPECT_FALSE(boards.ClearLeaderboardIfExpired(league));
  Ask<Signal<SocialConnectionListChanged>>().Dispatch({});
  EXPECT_TRUE(boards.ClearLeaderboardIfExpired(league));
  SendPage(1, {{"Cy", 7}});
  EXPECT_EQ(Listed(boards.GetDataForLeaderboard(league)->List), "") << "that page belonged to the old board";
}

TEST_F(Leaderboards, APlayPassesFriendsWithEqualScoresAndNeverLosesAPlace) {
  auto board = New<commands::Leaderboard_Resp>();
  for (const auto& [name, score] : Scores{{"Ann", 900}, {"Bo", 800}, {"Cy", 700}}) {
    auto entry = New<model::ClideAndScoreTO>();
    entry->player = Player(name).Clide;
    entry->score = score;
    board->results.Add(entry);
  }
  Answer<GetLeaderboardEvent>([board](const GetLeaderboardEvent& event) { event.ResultCallback(board); });
  Ask<PlaySongScreenController>().SetSong(Song(), SongSelectSourceType::SongCollection);
  Wait(1);
  auto& boards = Ask<FriendLeaderboards>();
  const std::pair<int, const char*> plays[] = {
      {699, "Ann Bo Cy You"}, {800, "Ann You Bo Cy"}, {1, "Ann You Bo Cy"}, {901, "You Ann Bo Cy"}};
  for (auto [score, expected] : plays) {
    boards.UpdateUserScore(*Song(), score);
    EXPECT_EQ(Listed(boards.GetCachedLeaderboard(*Song())), expected) << score;
  }
}

TEST_F(Leaderboards, WithoutAServerTheLeagueStaysTheSameAndHasThePlayerAtHisPlace) {
  Reach("kites", 3);
  const auto load = [this] {
    auto& boards = Ask<SocialLeaderboards>();
    const auto league =
        Ask<logic::LeaderboardNaming>().GetGlobalLeaderboardInfo(config::BeatmapVariantType::Regular, false);
    boards.ClearLeaderboard(league);
    std::string rows;
    EXPECT_TRUE(Until([&] {
      boards.TryLoadNext(league, /*targetTotalListCount=*/0);
      return boards.GetDataForLeaderboard(league)->ReachedEnd;
    }));
    const LeaderboardEntries& list = boards.GetDataForLeaderboard(league)->List;
    const LeaderboardDataEntry* own = FindEntry(list, Ask<SocialPlayers>().User());
    EXPECT_TRUE(own && own->Position > 20 && own->Position < std::ssize(list)) << "neither first nor last";
    for (const auto& entry : list) rows += Concat(entry->Player->Name(), " ", entry->Score, ", ");
    return rows;
  };
  const std::string before = load();
  EXPECT_EQ(load(), before);
}

}  // namespace

}  // namespace lumaro
