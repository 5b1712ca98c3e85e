#include "core/time/TimeSpan.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/events/EventsForTests.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_EndedDialog.h"
#include "game/services/social/SocialPlayers.h"
#include "game/ui/canvas/GameCanvas.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/UserBeatmaps.h"
#include "model/config/beatmaps.h"
#include "model/vantor.commands.h"

namespace lumaro {

namespace {

class LeaderboardEvent : public EventsTest {
 protected:
  void SetUp() override {
    EventsTest::SetUp();
    EnterSeason();
    Give("gems", 200);
    Tap("Tabs/Events", 2);
    ScrollTo("Leaderboard");
  }
  logic::LiveOpsLeaderboardEvent& Event() {  // last week's event may still be active
    for (const Ref<logic::LiveOpsEvent>& event : Ask<logic::UserLiveOpsEvents>().ActiveEvents())
      if (auto* board = As<logic::LiveOpsLeaderboardEvent>(event.get()); board && board->EventEndTime() > Now())
        return *board;
    throw Error("No contest is on");
  }
  LiveOpsLeaderboardEventDataProvider& Room() { return Ask<LiveOpsLeaderboardEventsClient>().GetDataProvider(Event()); }
  void Join() {
    Tap("Join");
    EXPECT_TRUE(Says("Leaderboard", "Finding rivals"));
    ASSERT_TRUE(Until([] { return !FindAll("Room").empty(); }));
    Wait(2);
  }
};

TEST_F(LeaderboardEvent, AGoodSongWinsTheRoomAndItsTicketsTurnTheWheel) {
  Picture("contest-choose");
  const int tickets = Owned("tickets");
  Join();
  ScrollTo("Leaderboard");
  Picture("contest-joined");
  EXPECT_GE(Room().GetLatestLeaderboardUnSynced().size(), 5u) << "some rivals are there at once";
  Tap("Buttons/Play");
  PlayToResults("contest");
  Tap("Button_Continue");
  ASSERT_TRUE(Until([this] { return Shown<EventsScreen>() != nullptr; }));
  SkipTo(Now() + TimeSpan::FromMinutes(12));
  Wait(3);
  ScrollTo("Leaderboard");
  Picture("contest-played");
  EXPECT_EQ(Event().NumAttemptsLeft(), 2);
  EXPECT_EQ(Read("Standing/Rank"), "1st");

  Tap("Buttons/Board");
  Picture("contest-board");
  const LeaderboardRows live = Room().GetLatestLeaderboardUnSynced();
  ASSERT_EQ(live.size(), 16u);
  EXPECT_GT(live[1]->Score(), 0) << "the bots have played meanwhile";
  EXPECT_NE(live[1]->Player()->Name(), "");
  PressBack();

  SkipTo(Event().Data().leaderboardEndTime());
  ASSERT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  Picture("contest-ended");
  EXPECT_TRUE(Says("Sheet/Title", "1st"));
  EXPECT_EQ(Owned("tickets"), tickets + 30);
  EXPECT_EQ(Room().GetLatestLeaderboardUnSynced().size(), 16u) << "the server has ranked the same bots";

  Tap("Buttons/Continue", 2);
  Picture("contest-wheel");
  Tap("Buttons/All");
  Picture("contest-prizes");
  EXPECT_TRUE(Says("Tier", "Grand prizes · 8 %"));
  PressBack();
  Tap("Buttons/Spin");
  Until([&] { return Read("Top/Tickets") == Concat(tickets + 20); }, 1);
  EXPECT_EQ(Read("Top/Tickets"), Concat(tickets + 20));
  Wait(14);
  Picture("contest-prize");
  EXPECT_EQ(Event().Data().gachaData->totalClaimCount, 1);
}

TEST_F(LeaderboardEvent, SongsAttemptsAndTicketsAreForSale) {
  Tap("Buttons/Info");
  Picture("contest-info");
  EXPECT_EQ(FindAll("Rows/Segment").size(), 6u);
  PressBack();

  Give("tickets", 3 - Owned("tickets"));
  Tap("Buttons/Prizes");
  Tap("Buttons/Spin");
  Picture("contest-tickets");
  Tap("Pack/Pay", 2);
  EXPECT_EQ(Read("Top/Tickets"), "10");
  EXPECT_EQ(Owned("gems"), 200 - 28) << "only the seven that were missing are paid";
  PressBack();

  Tap("Buy");
  Picture("contest-buy-song");
  Tap("Buttons/Pay", 6);
  Picture("contest-bought");
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("ferry")));
  EXPECT_EQ(Owned("gems"), 172) << "the first is a present";
  auto backClosesAllDialogs = [this] {
    PressBack();
    return !Ask<GameCanvas>().ShowingDialogs();
  };
  ASSERT_TRUE(Until(backClosesAllDialogs, 0.2f));

  Tap("Tabs/Events", 2);
  ScrollTo("Leaderboard");
  Join();
  ScrollTo("Leaderboard");
  Event().Data().attemptsLeft = 0;
  Tap("Buttons/Play");
  Picture("contest-attempt");
  Tap("Buttons/Pay");
  EXPECT_EQ(Owned("gems"), 157);
  EXPECT_TRUE(Until([this] { return Event().Data().incompleteAttempts == 1; })) << "the song begins at once";
}

TEST_F(LeaderboardEvent, TicketsFromTheShopArriveAmongTheEvents) {
  Tap("Tabs/Shop", 2);
  const int tickets = Owned("tickets");
  for (float place = 1; Finger::WhatHinders(*FindAll("EventTickets/Last/Buy").at(0)) != "" && place > 0;
       place -= 0.1f) {
    FindAll("Page/Shelves")[0]->GetComponent<ScrollView>()->SetNormalizedPosition({0, place});
    Wait(0.1f);
  }
  Picture("contest-tickets-in-the-shop");
  Tap("EventTickets/Last/Buy", 5);
  EXPECT_EQ(Owned("tickets"), tickets + 30);
  EXPECT_EQ(Owned("gems"), 200 - 95);
  EXPECT_TRUE(Shown<EventsScreen>());
}

TEST_F(LeaderboardEvent, AdsBringTicketsAndOneMoreAttempt) {
  KnowTheGame();
  Tap("Buttons/Info");
  PressBack();
  const int tickets = Owned("tickets");
  Picture("contest-token-ad");
  Tap("Tokens/Watch", 6);
  EXPECT_EQ(Ads().shown.back(), "SongLeaderboardEventBuyPrizeTokens");
  EXPECT_EQ(Owned("tickets"), tickets + 5);
  EXPECT_EQ(Read("Tokens/Watch"), "(not there)") << "once a day";

  Join();
  ScrollTo("Leaderboard");
  Event().Data().attemptsLeft = 0;
  Tap("Buttons/Play");
  Picture("contest-attempt-ad");
  Tap("Buttons/Watch", 5);
  EXPECT_EQ(Ads().shown.back(), "SongLeaderboardEventAttempt");
  EXPECT_TRUE(Until([this] { return Event().Data().incompleteAttempts == 1; })) << "the song begins at once";
}

TEST_F(LeaderboardEvent, ASongDoesNotStartOnceItsRoomHasClosed) {
  Join();
  ScrollTo("Leaderboard");
  Tap("Buttons/Play");
  const auto stage = [] {
    const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
    const GameController* song = scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
    return song ? song->CurrentState() : GameController::StateType::Initialising;
  };
  ASSERT_TRUE(Until([&] { return stage() == GameController::StateType::SongIntro; }));
  SkipTo(Event().LeaderboardWrapUpStartTime());
  Picture("contest-too-late");
  EXPECT_EQ(stage(), GameController::StateType::Paused);
  Wait(5);
  EXPECT_EQ(stage(), GameController::StateType::Paused) << "all that the player can do is leave";
  EXPECT_EQ(Event().Data().incompleteAttempts, 0);
}

TEST_F(LeaderboardEvent, TicketsOutlastTheContestByADayAndItEndsBesideATotaliser) {
  Join();
  Give("tickets", 20);
  const int tickets = Owned("tickets"), gems = Owned("gems");
  SkipTo(Event().EventEndTime());
  ASSERT_TRUE(Until([this] { return !Ask<GameCanvas>().ShowingDialogs(); }));
  EXPECT_EQ(Owned("tickets"), tickets);
  EXPECT_TRUE(Says("Leaderboard", "Use your tickets"));
  EXPECT_TRUE(Says("Rows/Expiring", "Your tickets expire in"));

  Give("lights", 60);
  SkipTo(Running<logic::LiveOpsTotaliserEvent>().EventEndTime());
  ASSERT_TRUE(Until([this] { return Shown<TotaliserEvent_EndedDialog>() != nullptr; }));
  Tap("Buttons/Claim", 6);
  EXPECT_EQ(Owned("gems"), gems + 10);
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs());
  EXPECT_TRUE(Says("Running", "Lantern Tide"));
}

TEST_F(LeaderboardEvent, AtHomeItSaysHowThingsStand) {
  // More important than the totaliser event.
  Ask<config::GameConfig>().LiveOpsLeaderboardEventSettings->shopCategoryOrdering = 3;
  Tap("Tabs/Play", 2);
  Picture("contest-home");
  EXPECT_TRUE(Says("Leaderboard/Segment", "11 h"));
  Tap("Leaderboard/Open", 2);
  ScrollTo("Leaderboard");
  Join();
  Tap("Tabs/Play", 2);
  Picture("contest-home-room");
  EXPECT_TRUE(Says("Leaderboard/Room", "min"));
  SkipTo(Event().LeaderboardWrapUpStartTime());
  EXPECT_EQ(Read("Leaderboard/Room"), "(not there)") << "it has noticed by itself";
  EXPECT_TRUE(Says("Leaderboard/Segment", "11 h"));
}

TEST_F(LeaderboardEvent, WithoutAWheelItsEndLeadsBackToTheTab) {
  Event().Template().gachaRewards = nullptr;
  Join();
  Cheat(vantor::commands::CheatType::LeaderboardEvent_SetScore, 0, 1000);
  SkipTo(Event().Data().leaderboardEndTime());
  ASSERT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  Tap("Buttons/Continue", 3);
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs());
  EXPECT_EQ(Read("Buttons/Prizes"), "(not there)");
}

TEST_F(LeaderboardEvent, WhatTheServerPushesMovesTheRanksWhenTheyAreNextShown) {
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
  for (const char* clide : {"ann", "bo", "ann"}) {
    auto entry = New<vantor::commands::ShowdownPlayerEntry>(root);
    entry->clide = clide;
    Room().OnPlayerJoined(Ask<SocialPlayers>().CreateMockPlayer(clide), entry);
  }
  Room().OnPlayerScoreUpdated("ann", song, 500);
  Room().OnPlayerScoreUpdated("bo", song, 300);
  Room().OnPlayerScoreUpdated("stranger", song, 900);
  Event().Cmd_CheatSetScore(500);
  EXPECT_EQ(ranks(Room().GetLatestLeaderboardUnSynced()), "");
  EXPECT_EQ(ranks(Room().GetLatestLeaderboardSynced()), "1 me+; 1 ann; 3 bo; ");

  Room().OnPlayerScoreUpdated("ann", song, 100);
  EXPECT_FALSE(Room().LeaderboardOutOfDate()) << "a lower score is no news";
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

TEST_F(LeaderboardEvent, RanksMoveAgainAfterTheTabWasLeftWhileTheyMoved) {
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

TEST_F(LeaderboardEvent, WhoNeverPlaysGetsNoRankAndIsShownTheNextSongs) {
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

}  // namespace

}  // namespace lumaro
