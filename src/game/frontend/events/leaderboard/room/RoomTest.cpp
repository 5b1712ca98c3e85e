#include "game/frontend/events/leaderboard/LeaderboardEventsGameForTests.h"
#include "game/frontend/players/PublicViewProfileScreen.h"
#include "game/services/social/SocialPlayers.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/liveevents/ShowdownBotSimulation.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/beatmaps.h"
#include "model/config/cosmetics.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro {

namespace {

using RoomTest = LeaderboardEventTest;

TEST_F(RoomTest, WhatTheServerPushesMovesTheRanksWhenTheyAreNextShown) {
  Join();
  DrovikRoot& root = Event().Data().Root();
  const config::BeatmapTemplate& song = *Event().Data().leaderboardBeatmap();
  const auto ranks = [](const LeaderboardRows& rows) {
    std::string text;
    for (const auto& row : rows)
      if (row->Score() > 0)
        text += Concat(
            row->Position(), " ", row->IsUser ? "me" : row->Player()->Clide,
            !row->IsUser      ? ""
            : row->RankedUp   ? "+"
            : row->RankedDown ? "-"
                              : "",
            "; ");
    return text;
  };
  std::string news;  // a comma for a change of the ranks, otherwise whose emoji has changed
  auto& changed = Ask<Signal<SongLeaderboardOutOfDateEvent>>();
  changed.Add({&changed, [&](const SongLeaderboardOutOfDateEvent& change) {
                 EXPECT_EQ(change.Event.get(), &Event());
                 news += change.VisualChangedOnlyClide.empty() ? "," : change.VisualChangedOnlyClide;
               }});
  for (const char* clide : {"ann", "bo", "ann"}) {
    auto entry = New<vantor::commands::ShowdownPlayerEntry>(root);
    entry->clide = clide;
    Room().OnPlayerJoined(Ask<SocialPlayers>().CreateMockPlayer(clide), entry);
  }
  Room().OnPlayerScoreUpdated("ann", song, 500);
  Room().OnPlayerScoreUpdated("bo", song, 300);
  Room().OnPlayerScoreUpdated("stranger", song, 900);
  Room().OnPlayerStatus("bo", New<vantor::commands::ShowdownPlayerStatus>(root));
  EXPECT_EQ(news, ",,,,bo") << "two players and their scores";
  Event().Cmd_CheatSetScore(500);
  EXPECT_EQ(ranks(Room().GetLatestLeaderboardUnSynced()), "");
  EXPECT_EQ(ranks(Room().GetLatestLeaderboardSynced()), "1 me+; 1 ann; 3 bo; ");

  news.clear();
  Room().OnPlayerScoreUpdated("ann", song, 100);
  EXPECT_FALSE(Room().LeaderboardOutOfDate()) << "a lower score is no news";
  EXPECT_EQ(news, "");
  Room().OnPlayerScoreUpdated("bo", song, 700);
  EXPECT_EQ(ranks(Room().GetLatestLeaderboardSynced()), "1 bo; 2 me-; 2 ann; ");

  Room().OnPlayerScoreUpdated("ann", song, 800);
  Room().OnPlayerScoreUpdated("bo", song, 900);
  EXPECT_EQ(ranks(Room().GetNextLeaderboardSync(1)), "1 bo; 2 me; 2 ann; ") << "one after the other";
  EXPECT_TRUE(Room().LeaderboardOutOfDate());
  EXPECT_EQ(ranks(Room().GetNextLeaderboardSync(1)), "1 bo; 2 ann; 3 me-; ");
  Room().GetNextLeaderboardSync(1);
  EXPECT_FALSE(Room().LeaderboardOutOfDate());
}

// At the end, the server simulates the bots once, with everybody who has joined.
TEST_F(RoomTest, TheBotsAreThoseOfTheFinalRankingWheneverSomebodyJoins) {
  Join();
  const auto shown = [this] {
    std::set<std::string> bots;
    for (const auto& row : Room().GetLatestLeaderboardSynced())
      if (logic::ShowdownBotSimulation::IsBotClide(row->Player()->Clide))
        bots.insert(Concat(row->Player()->Clide, " has ", row->Score()));
    return bots;
  };
  const auto final = [this] {
    const auto bots = Ask<DiContainer>().Create<logic::ShowdownBotSimulation>();
    bots->Setup(Event(), *Room().Debug_ShowdownTO()->bucket());
    bots->ProgressTill(
        Event().Data().leaderboardEndTime() - Ask<logic::VantorTime>().Timestamp(), *Room().Debug_ShowdownTO());
    std::set<std::string> names;
    for (const auto& bot : bots->AiPlayerEntries())
      names.insert(Concat(bot->clide, " has ", logic::ShowdownUtils::GetTotalScore(*bot)));
    return names;
  };
  SkipTo(Now() + TimeSpan::FromMinutes(1));
  const std::set<std::string> before = shown();
  for (const int skill : {1000, 0}) {
    auto entry = New<vantor::commands::ShowdownPlayerEntry>(Event().Data().Root());
    entry->clide = Concat("player of skill ", skill);
    entry->skillPercent3dp = skill;
    Room().OnPlayerJoined(Ask<SocialPlayers>().CreateMockPlayer(entry->clide), entry);
    EXPECT_EQ(shown(), final()) << skill;
  }
  EXPECT_NE(shown(), before);
  SkipTo(Now() + TimeSpan::FromMinutes(10));
  EXPECT_EQ(shown(), final());
}

TEST_F(RoomTest, TheNextRoomHasNobodyFromTheLast) {
  for (const int day : {0, 1}) {
    ScrollTo("Leaderboard");
    Join();
    SkipTo(Now() + TimeSpan::FromMinutes(12));
    EXPECT_EQ(Room().GetLatestLeaderboardUnSynced().size(), 16u) << day;
    SkipTo(Event().GetSegmentIndexEndTime(day));
  }
}

TEST_F(RoomTest, RivalsWithoutAProfileOpenNone) {
  Join();
  Tap("Buttons/Board", 2);
  Tap("EventRow/Visuals", 2);
  EXPECT_FALSE(Shown<PublicViewProfileScreen>());
}

TEST_F(RoomTest, RanksMoveAgainAfterTheTabWasLeftWhileTheyMoved) {
  Join();
  ScrollTo("Leaderboard");
  for (const float seconds : {0.3f, 3.0f}) {  // once during the animation, and once after it
    Event().Cmd_CheatSetScore(Event().BestScoreInt() + 1'000);
    Room().OnUserScoreChanged();
    Wait(seconds);
    Tap("Tabs/Play", 3);
    Tap("Tabs/Events", 3);
    EXPECT_NEAR(FindAll("Standing/Rank").at(0)->Transform()->LocalScale().x, 1, 0.01f) << "the rank is still seen";
  }
  Event().Cmd_CheatSetScore(9'000'000);
  Room().OnUserScoreChanged();
  Wait(3);
  EXPECT_FALSE(Room().LeaderboardOutOfDate());
  EXPECT_EQ(Read("Standing/Rank"), "1st");
}

TEST_F(RoomTest, WhoNeverPlaysGetsNoRankAndIsShownTheNextSongs) {
  Join();
  const int tickets = Owned("tickets");
  SkipTo(Event().LeaderboardWrapUpStartTime());
  EXPECT_TRUE(Says("Room", "The last songs"));
  EXPECT_EQ(Read("Buttons/Play"), "(not there)");
  SkipTo(Event().Data().leaderboardEndTime());
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs());
  EXPECT_EQ(Owned("tickets"), tickets);
  EXPECT_TRUE(Says("Leaderboard", "The next songs"));
  EXPECT_TRUE(FindAll("Join").empty());
  SkipTo(Event().GetSegmentIndexEndTime(0));
  EXPECT_EQ(FindAll("Join").size(), 1u);
}

// The first season that is over has given the banner "beacon" and the emote "love".
TEST_F(RoomTest, SomeRivalsWearWhatEarlierSeasonsHaveGiven) {
  Join();
  Tap("Buttons/Board");
  std::set<std::string> banners, emotes;
  for (int minute = 0; minute < 20; ++minute) {
    SkipTo(Now() + TimeSpan::FromMinutes(1));
    for (const auto& row : Room().GetLatestLeaderboardSynced()) {
      if (row->IsUser) continue;
      if (const auto* banner = row->Player()->Visuals()->callingCard->template_()) banners.insert(banner->idLabel);
      if (const auto& emote = Room().FindPlayerData(row->Player()->Clide)->Emoji) emotes.insert(emote->idLabel);
    }
    if (emotes.contains("love")) break;
  }
  Picture("contest-rivals");
  EXPECT_TRUE(banners.contains("beacon"));
  EXPECT_TRUE(emotes.contains("love"));
}

TEST_F(RoomTest, APlayerWithoutANameIsNotGivenOne) {
  Join();
  EXPECT_EQ(Ask<SocialPlayers>().User().Name(), "");
}

}  // namespace

}  // namespace lumaro
