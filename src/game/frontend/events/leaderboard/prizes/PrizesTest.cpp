#include "engine/ui/ScrollView.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/leaderboard/LeaderboardEventsGameForTests.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_EndedDialog.h"
#include "game/ui/canvas/GameCanvas.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

namespace {

using PrizesTest = LeaderboardEventTest;

TEST_F(PrizesTest, TicketsFromTheShopArriveAmongTheEvents) {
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

TEST_F(PrizesTest, TicketsOutlastTheContestByADayAndItEndsBesideATotaliser) {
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

TEST_F(PrizesTest, TheListHasNoCardsForAPlayerWithoutASongToWin) {
  for (const char* label : {"ferry", "orchard", "postcard", "tram"}) Own(label);
  Give("tickets", 20);
  ScrollTo("Leaderboard");
  Tap("Buttons/Prizes", 2);
  Tap("Buttons/All", 2);
  Picture("prizes-without-cards");
  ASSERT_EQ(FindAll("Tier").size(), 3u);
  for (const SceneObject* tier : FindAll("Tier")) EXPECT_EQ(Read(*tier).find("Cards"), std::string::npos);
}

TEST_F(PrizesTest, WithoutAWheelItsEndLeadsBackToTheTab) {
  Event().Template().gachaRewards = nullptr;
  Join();
  Cheat(vantor::commands::CheatType::LeaderboardEvent_SetScore, 0, 1000);
  SkipTo(Event().Data().leaderboardEndTime());
  ASSERT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  Tap("Buttons/Continue", 3);
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs());
  EXPECT_EQ(Read("Buttons/Prizes"), "(not there)");
}

}  // namespace

}  // namespace lumaro
